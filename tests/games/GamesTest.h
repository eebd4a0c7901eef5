#pragma once
#include <gtest/gtest.h>

#include <string>

#include "engine/core/Clock.h"
#include "engine/scene/World.h"
#include "engine/storage/KeyStore.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "game/ads/ADMgr.h"
#include "game/data/DataMgr.h"
#include "game/data/records/Player.h"
#include "game/framework/timers/TimerDriver.h"
#include "game/native/LMPlinthMessenger.h"
#include "phone/calls/NativeCalls.h"
#include "tests/ui/DialogCanvas.h"

// The dialogs of the game without their table, for a player who has won a few deals.
class GamesTest : public testing::Test {
 protected:
  using Object = engine::Ref<engine::Object>;

  GamesTest() {
    engine::KeyStore::Game().DeleteAll();
    engine::Calendar::SetLocalTime(engine::Calendar::Join({2026, 12, 22, 18}));
    Nubra::TimerDriver::S();
    ADMgr::ResetInstance();  // no place rests
    UI_B::DataMgr::S()->Reset();
    UI_B::DataMgr::S()->player->totalWinCount = 9;
    MakeDialogCanvas();
  }
  ~GamesTest() override {
    engine::World::Reset();
    engine::KeyStore::Game().DeleteAll();
    engine::Calendar::Reset();
    engine::Clock::SetScale(1);
  }

  static void Wait(double seconds) {
    for (; seconds > 0.01; seconds -= 0.05) engine::World::Step(0.05);
  }
  static int GetCoins() { return UI_B::DataMgr::S()->player->coins; }
  static Object GetDialog(UI_B::UIDialogName name) { return UI_B::UIMgr::S()->GetOpenedUIDialogByName(name); }
  static void Tap(const Object& button) {
    ASSERT_TRUE(button && button->IsActiveInScene());
    button->Get<engine::Button>()->OnClick({});
  }
  // Of what was made by a number and perhaps a plus.
  static int GetNumber(const Object& text) { return std::stoi(text->Get<engine::Text>()->GetText()); }
  static void EndBreak(bool isWatched = true) {
    Wait(1);
    LMPlinthMessenger::eventRewardedVideoResult.Raise(isWatched);
    UI_B::UIMgr::S()->ShowADBreak(false);
  }

  const phone::StandIn m_break{"com.quillon.bruvo.template.KQJni", "showVideoOnly", [](const std::string&) {}};
};

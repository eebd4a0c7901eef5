#pragma once
#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/scene/World.h"
#include "engine/storage/KeyStore.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "game/data/DataMgr.h"
#include "tests/ui/DialogCanvas.h"

// Dialogs without a table, for a player who has done nothing yet.
class DialogTest : public testing::Test {
 protected:
  DialogTest() {
    engine::KeyStore::Game().DeleteAll();
    UI_B::DataMgr::S()->Reset();
    MakeDialogCanvas();
  }
  ~DialogTest() override { engine::World::Reset(); }

  static void Play(double seconds) {
    static constexpr double kFrame = 1 / 60.0;
    for (double at = 0; at < seconds; at += kFrame) engine::World::Step(kFrame);
  }
  static engine::Ref<engine::Object> Dialog(UI_B::UIDialogName name) {
    return UI_B::UIMgr::S()->GetOpenedUIDialogByName(name);
  }
  static void Tap(const engine::Ref<engine::Object>& button) {
    button->Get<engine::Button>()->OnClick({});
    Play(0.1);
  }
  static std::string TextOf(const engine::Ref<engine::Object>& object) {
    return object->Get<engine::Text>()->GetText();
  }
};

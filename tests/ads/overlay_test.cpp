#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "game/ads/ADBreak.h"
#include "game/ads/ADMgr.h"
#include "game/shell/GameDefines.h"
#include "game/shell/ui/UIMgr.h"

using engine::Clock;
using UI_B::UIGlobalControlName;
using UI_B::UIMgr;

class OverlayTest : public testing::Test {
 protected:
  OverlayTest() {
    GameDefines::Load();
    UIMgr::ResetInstance()->Reset();
  }
  ~OverlayTest() override {
    engine::World::Reset();
    Clock::SetScale(1);
  }

  static void Wait(double seconds) {
    for (; seconds > 0.01; seconds -= 0.05) engine::World::Step(0.05);
  }
  static bool CanBeTapped() {
    const auto overlay = UIMgr::S()->GetOpenedGlobalControl(UIGlobalControlName::ADBreak);
    return overlay->IsActive() && overlay->Get<engine::Button>()->IsInteractable();
  }
  static void Tap() {
    UIMgr::S()->GetOpenedGlobalControl(UIGlobalControlName::ADBreak)->Get<engine::Button>()->OnClick({});
  }
};

TEST_F(OverlayTest, LetsThePlayerOutWhenNoAdvertComes) {
  int taps = 0;
  CommonUIMgr::S->ShowADBreak(true, 0.8f, [&taps] { ++taps; });
  Wait(0.5);
  EXPECT_FALSE(CanBeTapped());
  EXPECT_TRUE(ADMgr::S()->GetAdIsPresenting());
  EXPECT_FALSE(UIMgr::S()->enableExitBack);
  Wait(0.5);
  EXPECT_TRUE(CanBeTapped());
  EXPECT_EQ(Clock::GetScale(), 0);
  Tap();
  EXPECT_EQ(taps, 1);
  EXPECT_EQ(Clock::GetScale(), 1);
  EXPECT_FALSE(ADMgr::S()->GetAdIsPresenting());
  EXPECT_TRUE(UIMgr::S()->enableExitBack);
}

TEST_F(OverlayTest, NeverStopsTheGameOnceItIsClosed) {
  CommonUIMgr::S->ShowADBreak(true, 0.8f);
  CommonUIMgr::S->ShowADBreak(false);
  Wait(1);
  EXPECT_EQ(Clock::GetScale(), 1);

  CommonUIMgr::S->ShowADBreak(true, 0.8f);
  Wait(1);
  CommonUIMgr::S->ShowADBreak(true, 0.8f);
  EXPECT_EQ(Clock::GetScale(), 1) << "the next advert begins anew";
  CommonUIMgr::S->ShowADBreak(false);
  EXPECT_TRUE(ADMgr::S()->GetAdIsPresenting());
  CommonUIMgr::S->ShowADBreak(false);
  EXPECT_FALSE(ADMgr::S()->GetAdIsPresenting());
}

TEST_F(OverlayTest, CoversWhatCameAfterIt) {
  UIMgr& ui = *UIMgr::S();
  ui.ShowADBreak(true, 0.8f);
  ui.ShowADBreak(false);
  const auto later = ui.OpenGlobalControl(UIGlobalControlName::ControlBlock);
  ui.ShowADBreak(true, 0.8f);
  EXPECT_GT(ui.GetOpenedGlobalControl(UIGlobalControlName::ADBreak)->GetSiblingIndex(), later->GetSiblingIndex());
  ui.ShowADBreak(false);
}

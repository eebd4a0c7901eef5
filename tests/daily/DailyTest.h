#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/scene/World.h"
#include "engine/storage/KeyStore.h"
#include "game/data/DataMgr.h"
#include "game/shell/flow/GameMgr.h"
#include "game/tasks/TasksMgr.h"

// A new player on a day of the test's choice.
class DailyTest : public testing::Test {
 protected:
  DailyTest() {
    engine::KeyStore::Game().DeleteAll();
    engine::Clock::Reset();
    UI_B::DataMgr::S()->Reset();
  }
  ~DailyTest() override {
    TasksMgr::S()->Init();
    engine::World::Reset();
    engine::Calendar::Reset();
    engine::Clock::Reset();
    engine::KeyStore::Game().DeleteAll();
  }

  // The game is started anew.
  static void Start(const engine::DateTime& now) {
    engine::Calendar::SetLocalTime(engine::Calendar::Join(now));
    TasksMgr::S()->OnStart();
  }
};

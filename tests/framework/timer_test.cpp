#include "game/framework/timers/TimerHelper.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Clock.h"

namespace Nubra {
namespace {

using engine::Bind;
using testing::ElementsAre;

class TimerTest : public testing::Test, public engine::Target {
 protected:
  void SetUp() override {
    engine::Clock::Reset();
    timer->ResetMgr();
    timer->StartMgr();
  }
  void TearDown() override {
    timer->ResetMgr();
    engine::Clock::Reset();
  }
  void Step(double seconds) {
    engine::Clock::Advance(seconds);
    timer->UpdateMgr(engine::Clock::DeltaTime());
  }
  // Notes its name and its count.
  Nubra::Run<int> Note(std::string name) {
    return Bind(this, [this, name](int count) { calls.push_back(name + std::to_string(count)); });
  }

  Timer* timer = Timer::S();
  std::vector<std::string> calls;
};

TEST_F(TimerTest, RealTimeThenGameTimeThenEveryFrame) {
  timer->Post2Update(
      Bind(this, [this](float delta) { calls.push_back("frame " + std::to_string(delta).substr(0, 4)); }));
  timer->Post2Scale(Note("late"), 0.3f);
  timer->Post2Scale(Note("early"), 0.2f);
  timer->Post2Really(Note("real"), 0.4f);
  Step(0.5);
  EXPECT_THAT(calls, ElementsAre("real1", "early1", "late1", "frame 0.50"));
}

TEST_F(TimerTest, EqualTimersKeepTheOrderOfTheHeap) {
  for (const char* name : {"a", "b", "c", "d"}) timer->Post2Scale(Note(name), 1);
  Step(1);
  EXPECT_TRUE(calls.empty()) << "due times are passed, not met";
  Step(0.1);
  EXPECT_THAT(calls, ElementsAre("a1", "d1", "c1", "b1"));
}

TEST_F(TimerTest, RepeatsOnceAFrameAndThenForgetsItsNumber) {
  const int thrice = timer->Post2Scale(Note("x"), 0.5f, 3);
  EXPECT_EQ(timer->Post2Scale(Note("once"), 0.1f, 0), thrice + 1);
  Step(10);
  EXPECT_THAT(calls, ElementsAre("once1", "x1"));
  Step(0.5);
  EXPECT_EQ(calls.size(), 2u);
  Step(0.1);
  Step(0.6);
  EXPECT_EQ(calls.back(), "x3");
  EXPECT_FALSE(timer->Cancel(thrice));

  const int endless = timer->Post2Scale(Note("y"), 0.5f, -1);
  for (int i = 0; i < 20; ++i) Step(0.6);
  EXPECT_EQ(calls.back(), "y20");
  EXPECT_TRUE(timer->Cancel(endless));
  EXPECT_TRUE(timer->Cancel(endless)) << "known until the service meets it";
  Step(0.6);
  EXPECT_FALSE(timer->Cancel(endless));
  EXPECT_EQ(calls.back(), "y20");
}

TEST_F(TimerTest, GameTimeStandsStillAtScaleZero) {
  timer->Post2Scale(Note("game"), 0.1f);
  timer->Post2Really(Note("real"), 0.1f);
  float last = -1;
  timer->Post2Update(Bind(this, [&last](float delta) { last = delta; }));
  engine::Clock::SetScale(0);
  Step(5);
  EXPECT_THAT(calls, ElementsAre("real1"));
  EXPECT_EQ(last, 0);
}

TEST_F(TimerTest, CallbacksMayPostCancelAndThrow) {
  int victim = -1;
  timer->Post2Scale(Bind(this, [&](int) { timer->Cancel(victim); }), 0.1f);
  victim = timer->Post2Scale(Note("cancelled"), 0.2f);
  timer->Post2Scale(Bind(this, [&](int) { throw engine::Error("on purpose"); }), 0.3f, 2);
  timer->Post2Scale(Note("next"), 0.4f);
  int self = -1;
  self = timer->Post2Update(Bind(this, [&](float) {
    calls.push_back("self");
    timer->Cancel(self);
    timer->Post2Update(Bind(this, [&](float) { calls.push_back("new"); }));
  }));
  Step(1);
  EXPECT_THAT(calls, ElementsAre("next1", "self", "new"));
  Step(1);
  EXPECT_THAT(calls, ElementsAre("next1", "self", "new", "new"));
}

TEST_F(TimerTest, AHelperTakesItsTimersWithIt) {
  {
    TimerHelper timers;
    timers.Add(timer->Post2Scale(Note("a"), 0.1f));
    timers.Add(timer->Post2Really(Note("b"), 0.1f));
  }
  Step(1);
  EXPECT_TRUE(calls.empty());
}

TEST_F(TimerTest, EntriesAreUsedAgain) {
  const auto run = [&] {
    for (int i = 0; i < 30; ++i) timer->Post2Scale(Note("x"), 0.1f);
    Step(1);
  };
  run();
  const int made = ObjectPool<TimeItem>::S()->GetCreateCount();
  run();
  EXPECT_EQ(ObjectPool<TimeItem>::S()->GetCreateCount(), made);
  EXPECT_EQ(calls.size(), 60u);
}

}  // namespace
}  // namespace Nubra

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/framework/events/EventSystem.h"
#include "game/framework/events/Messages.h"
#include "tests/framework/HeardLog.h"

namespace Nubra {
namespace {

using engine::Bind;
using testing::ElementsAre;
using UI_B::UICommonMessage;

class EventsTest : public testing::Test {
 protected:
  void SetUp() override { bus->OnCacheReset(); }
  void TearDown() override { bus->OnCacheReset(); }

  // Calls what it was given, then notes its name.
  struct Listener : engine::Target {
    Listener(EventsTest& owner, std::string called) : test(owner), name(std::move(called)) {}
    void Hear(int, const engine::Values& values) {
      if (act) act();
      test.heard.push_back(name + (values.empty() ? "" : std::to_string(values[0].As<int>())));
    }
    EventsTest& test;
    std::string name;
    std::function<void()> act;
  };

  bool Add(Listener& listener) {
    return bus->Register(UICommonMessage::RefreshCoins, Bind<&Listener::Hear>(&listener));
  }
  void Remove(Listener& listener) { bus->UnRegister(UICommonMessage::RefreshCoins, Bind<&Listener::Hear>(&listener)); }
  std::vector<std::string> Send() {
    heard.clear();
    bus->Send(UICommonMessage::RefreshCoins);
    return heard;
  }

  EventSystem* bus = EventSystem::S();
  std::vector<std::string> heard;
  Listener a{*this, "a"}, b{*this, "b"}, c{*this, "c"}, d{*this, "d"};
};

TEST_F(EventsTest, CallsInOrderWithValuesAndTellsWhetherTheKeyIsKnown) {
  EXPECT_FALSE(bus->Send(UICommonMessage::RefreshCoins));
  Add(a);
  Add(b);
  EXPECT_TRUE(bus->Send(UICommonMessage::RefreshCoins, {7}));
  EXPECT_THAT(heard, ElementsAre("a7", "b7"));

  HeardLog log;
  EXPECT_FALSE(Add(a));
  EXPECT_EQ(log.Take(), "Already Register Same Event:RefreshCoins\n");
  EXPECT_THAT(Send(), ElementsAre("a", "b"));

  Remove(a);
  Remove(b);
  EXPECT_TRUE(bus->Send(UICommonMessage::RefreshCoins));
}

TEST_F(EventsTest, TheListMayChangeWhileItIsWalked) {
  for (auto* listener : {&a, &b, &c}) Add(*listener);
  a.act = [&] { Remove(a); };
  EXPECT_THAT(Send(), ElementsAre("a", "b", "c")) << "one that leaves doesn't stop the walk";
  EXPECT_THAT(Send(), ElementsAre("b", "c"));

  b.act = [&] { Remove(c); };
  EXPECT_THAT(Send(), ElementsAre("b", "c")) << "the last one is still called when it is removed";
  Add(c);
  Add(d);
  EXPECT_THAT(Send(), ElementsAre("b", "d")) << "any other is not";

  b.act = [&] { Add(a); };
  a.act = nullptr;
  EXPECT_THAT(Send(), ElementsAre("b", "d", "a")) << "one that comes is called too";
}

TEST_F(EventsTest, ASendInsideIsFinishedFirst) {
  Add(a);
  Add(b);
  a.act = [&] {
    a.act = nullptr;
    bus->Send(UICommonMessage::RefreshCoins, {1});
  };
  EXPECT_THAT(Send(), ElementsAre("a1", "b1", "a", "b"));
}

TEST_F(EventsTest, DestroyedListenersAreSkipped) {
  auto gone = std::make_unique<Listener>(*this, "gone");
  Add(a);
  Add(*gone);
  Add(b);
  gone.reset();
  EXPECT_THAT(Send(), ElementsAre("a", "b"));
}

}  // namespace
}  // namespace Nubra

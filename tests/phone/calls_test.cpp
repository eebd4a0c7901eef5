#include <gtest/gtest.h>

#include "engine/scene/Register.h"
#include "engine/scene/World.h"
#include "phone/TestSwitches.h"
#include "phone/calls/NativeCalls.h"

namespace phone {
namespace {

TEST(NativeCalls, CheckNameNumberAndKindOfArguments) {
  NativeCalls::Register("a.B", "join", [](const std::string& text, int times) { return text + std::to_string(times); });
  NativeCalls::StartRecording();
  EXPECT_EQ(NativeCalls::Call<std::string>("a.B", "join", "x", 3), "x3");
  EXPECT_THROW(NativeCalls::Call("a.B", "split"), UnknownCall);
  EXPECT_THROW(NativeCalls::Call("a.B", "join", "x"), UnknownCall);
  EXPECT_THROW(NativeCalls::Call("a.B", "join", 3, "x"), engine::Error);
  EXPECT_THROW(NativeCalls::Call<int>("a.B", "join", "x", 3), engine::Error);
  const auto calls = NativeCalls::StopRecording();
  ASSERT_EQ(calls.size(), 3u);  // without those that the phone does not have
  EXPECT_EQ(calls[0].method, "join");
  EXPECT_EQ(calls[0].arguments[1].As<int>(), 3);
}

TEST(TestSwitches, AreOffUntilNamedAndTheEmptyNameIsOneToo) {
  const auto isOn = [](const char* name) {
    return NativeCalls::Call<bool>("com.quillon.bruvo.template.KQJni", "isTestOn", name);
  };
  EXPECT_FALSE(isOn("Debug"));
  TestSwitches::Read(R"(["Debug", ""])");
  EXPECT_TRUE(isOn("Debug"));
  EXPECT_TRUE(isOn(""));
  TestSwitches::TurnAllOff();
  EXPECT_FALSE(isOn(""));
}

class Listener : public engine::Component {
 public:
  void Hear(const std::string& text) {
    heard += text + " ";
    if (text == "ask") MessageQueue::Send({"Messenger", "Hear", "answer"});
    if (text == "pause") engine::World::Pause(true);
  }
  void Ring() { heard += "ring "; }
  std::string heard;
  METHODS(Hear, Ring)
};
COMPONENT(Listener)

TEST(MessageQueue, ComeOnceInOrderNeverInsideTheirCauseAndNotInAPause) {
  const auto listener = engine::Object::Make("Messenger")->Add<Listener>();
  for (const char* text : {"ask", "pause", "later"}) MessageQueue::Send({"Messenger", "Hear", text});
  MessageQueue::Send({"Messenger", "Ring", "a text that it doesn't take"});
  MessageQueue::Send({"Messenger", "Jump", ""});  // nobody hears these two
  MessageQueue::Send({"Nobody", "Hear", ""});
  EXPECT_EQ(listener->heard, "");
  for (int i = 0; i < 3; ++i) engine::World::Step(0.1);
  EXPECT_EQ(listener->heard, "ask pause ");
  engine::World::Pause(false);
  for (int i = 0; i < 3; ++i) engine::World::Step(0.1);
  EXPECT_EQ(listener->heard, "ask pause later ring answer ");
  engine::World::Reset();
}

}  // namespace
}  // namespace phone

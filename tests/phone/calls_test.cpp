#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "phone/TestSwitches.h"
#include "phone/calls/NativeCalls.h"

namespace phone {
namespace {

using testing::ElementsAre;

TEST(NativeCalls, CheckNameNumberAndKindOfArguments) {
  NativeCalls::Register("a.B", "join", [](const std::string& text, int times) { return text + std::to_string(times); });
  NativeCalls::StartRecording();
  EXPECT_EQ(NativeCalls::Call<std::string>("a.B", "join", "x", 3), "x3");
  EXPECT_THROW(NativeCalls::Call("a.B", "split"), UnknownCall);
  EXPECT_THROW(NativeCalls::Call("a.B", "join", "x"), UnknownCall);
  EXPECT_THROW(NativeCalls::Call("a.B", "join", 3, "x"), engine::Error);
  EXPECT_THROW(NativeCalls::Call<int>("a.B", "join", "x", 3), engine::Error);
  const auto calls = NativeCalls::StopRecording();
  ASSERT_EQ(calls.size(), 4u);
  EXPECT_EQ(calls[0].method, "join");
  EXPECT_EQ(calls[0].arguments[1].As<int>(), 3);
}

TEST(TestSwitches, AreOffUntilNamedAndTheEmptyNameIsOneToo) {
  TestSwitches::Register();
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

class Listener : public engine::Target {
 public:
  void Hear(const Message& message) {
    heard.push_back(message.text);
    if (message.text == "first") Messages::Send({"", "", "answer"});
  }
  std::vector<std::string> heard;
};

TEST(Messages, ComeOnceInOrderAndNeverInsideTheirCause) {
  Listener listener;
  Messages::Received().Add(engine::Bind<&Listener::Hear>(&listener));
  Messages::Send({"", "", "first"});
  Messages::Send({"", "", "second"});
  EXPECT_TRUE(listener.heard.empty());
  Messages::Deliver();
  EXPECT_THAT(listener.heard, ElementsAre("first", "second"));
  Messages::Deliver();
  Messages::Deliver();
  EXPECT_THAT(listener.heard, ElementsAre("first", "second", "answer"));
  Messages::Received().Clear();
}

}  // namespace
}  // namespace phone

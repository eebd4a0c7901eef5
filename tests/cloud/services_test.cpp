#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "game/cloud/services/BVCloudClient.h"
#include "game/cloud/services/BVFacebook.h"
#include "game/cloud/services/VoShare.h"
#include "game/native/Platform.h"
#include "phone/calls/NativeCalls.h"

namespace phone {
namespace {

using Text = std::string;

TEST(CloudServices, TellEachAnswerOnceHoweverOftenTheyWereBegun) {
  Platform::PlinthMessenger();
  const StandIn init("com.pelmo.bruvogameshow.CloudClient", "init", [](int, Text, Text, Text, Text) {});
  for (int i = 0; i < 2; ++i) BVCloudClient::Init(1, "device", "", "", "");
  std::string heard;
  BVCloudClient::eventUploadPlayer.Add([&](const Text& answer) { heard += answer; });
  MessageQueue::Send({"PlinthMessenger", "onUploadPlayer", "no JSON"});
  MessageQueue::Deliver();
  EXPECT_EQ(heard, "no JSON");
  BVCloudClient::eventUploadPlayer.Clear();
  engine::World::Reset();
}

TEST(ProfileToken, NeedsBothItsParts) {
  for (const char* text : {"", "{}", "[]", "none", "[1,2,3]", R"({"userID":"ann"})",
                           R"({"userID":"ann","tokenString":""})", R"({"userID":7,"tokenString":{}})"}) {
    EXPECT_FALSE(BVFacebook::Token(text).isValid()) << text;
  }
  const BVFacebook::Token token(R"({"userID":"ann","tokenString":"secret"})");
  EXPECT_TRUE(token.isValid());
  EXPECT_EQ(token.userId + token.token, "annsecret");
}

TEST(Feedback, IsAMailWithAllThatIsNeededToAnswer) {
  std::string address;
  const StandIn desktop("currentActivity", "openURL", [&](const Text& opened) { address = opened; });
  VoShare::Feedback2Mail("code 7");
  EXPECT_TRUE(address.starts_with("mailto:?subject=A%20letter%20about%20Spider%20")) << address;
  EXPECT_NE(address.find("&body=Hello%21%0A"), address.npos) << address;
  EXPECT_NE(address.find("code%207%0A"), address.npos) << address;
  EXPECT_EQ(address.find_first_of(" \n+"), address.npos) << address;
}

}  // namespace
}  // namespace phone

#pragma once
#include <string>

#include "engine/core/Event.h"

// Whom a request to friends can reach.
enum class VoGameRequestFilter {
  VoGameRequestFilterNone = 0,
  VoGameRequestFilterAppUsers = 1,
  VoGameRequestFilterAppNonUsers = 2
};

// Whose progress this is. The phone keeps profiles, and asks the player for his in its own words.
class BVFacebook {
 public:
  using Text = const std::string&;

  // Who logged in, and what proves it.
  struct Token {
    std::string userId;
    std::string token;

    Token() = default;
    // {"userID": text, "tokenString": text}; anything else gives an invalid one
    explicit Token(Text json);
    bool isValid() const { return !userId.empty() && !token.empty(); }
  };

  static bool ISFacebookSupported();
  static bool IsLogin();
  static std::string GetToken();  // of the one who is logged in, as JSON
  // The game is paused while the phone asks. eventLogin tells the answer; who cancels gets an invalid token.
  static void Login(Text permissions = R"(["public_profile"])");
  static void Logout();

  static inline engine::Event<const Token&> eventLogin;  // each listener removes itself
  static void OnLogin(Text message);

  // --- Friends. Answers come as the messenger's events of the platform.
  static bool IsMessengerInstalled();
  static bool CanShare2Messenger();
  static std::string GetPromotionCodes();
  static void GraphRequest(Text path, Text param);
  static void FetchFriends(int limits, Text param);
  static void SendRequest(Text title, Text message, Text recipients, VoGameRequestFilter filter);
  static void Invite(Text appLink, Text imageURL, Text promotionCode, Text promotionText);
  static void Share(Text title, Text content, Text image, Text link);
  static void Share2Messenger(Text pageId, Text title, Text content, Text image, Text link, Text button);

  // --- Reports
  static void LogEvent(Text eventId, Text paramsJson);
  static void LogEventAchievedLevel(Text levelId);
  static void LogEventCompletedTutorial(Text contentId, bool success);
};

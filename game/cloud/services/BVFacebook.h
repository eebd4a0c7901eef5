#pragma once
#include <string>

#include "engine/core/Event.h"

// Whose progress this is. The phone keeps profiles, and asks the player for his in its own words.
class BVFacebook {
 public:
  // Who logged in, and what proves it.
  struct Token {
    std::string userId;
    std::string token;

    Token() = default;
    // {"userID": text, "tokenString": text}; anything else gives an invalid one
    explicit Token(const std::string& json);
    bool isValid() const { return !userId.empty() && !token.empty(); }
  };

  static bool ISFacebookSupported();
  static bool IsLogin();
  static std::string GetToken();  // of the one who is logged in, as JSON
  // The game is paused while the phone asks. eventLogin tells the answer; who cancels gets an invalid token.
  static void Login(const std::string& permissions = R"(["public_profile"])");
  static void Logout();
  static void LogEvent(const std::string& eventId, const std::string& paramsJson);

  static inline engine::Event<const Token&> eventLogin;  // each listener removes itself
  static void OnLogin(const std::string& message);
};

#pragma once
#include <optional>
#include <string>

// Settings of the game that can be changed from outside, asked of the phone at every reading. What isn't set there has
// the value that the call brings.
class VoAppConfig {
 public:
  using Text = const std::string&;

  static bool GetGameFunctionSettingBool(Text function, bool defaultValue);
  static float GetGameFunctionSettingFloat(Text function, float defaultValue);
  static std::string GetGameFunctionSettingString(Text function, Text defaultValue);
  // None when it is missing or empty.
  static std::optional<std::string> GetGameFunctionSettingString(Text function, std::nullopt_t);
  static void CacheAppConfig();

  // --- Of older adverts
  static bool GetIsStartInterstitial();
  static bool GetIsStickee();
  static bool GetIsLocalCBInterstititial();
  static bool GetIsChargingBoost();
  static bool GetIsFriendGame();
  static bool GetIsMoreGame();
  static bool GetIsRatingPage();
  static bool GetIsGameWall();
  static bool GetIsRewardVideo();
  static bool GetIsCBVideoFirst();
  static float GetHBannerShowTime();
  static float GetCBVideoRate();
  static float GetCBInterstitialRate();
  static std::string GetCBInterstitialLocation();
};

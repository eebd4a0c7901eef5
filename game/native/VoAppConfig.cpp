#include "game/native/VoAppConfig.h"

#include "game/native/NativeClass.h"

using Config = NativeClass<"com.pelmo.bruvogameshow.AppConfig">;

bool VoAppConfig::GetGameFunctionSettingBool(Text function, bool defaultValue) {
  return Config::Call<bool>("getGameFunctionSettingBool", function, defaultValue);
}
float VoAppConfig::GetGameFunctionSettingFloat(Text function, float defaultValue) {
  return Config::Call<float>("getGameFunctionSettingFloat", function, defaultValue);
}
std::string VoAppConfig::GetGameFunctionSettingString(Text function, Text defaultValue) {
  return Config::Call<std::string>("getGameFunctionSettingString", function, defaultValue);
}
std::optional<std::string> VoAppConfig::GetGameFunctionSettingString(Text function, std::nullopt_t) {
  std::string value = GetGameFunctionSettingString(function, std::string());
  if (value.empty()) return {};
  return value;
}
void VoAppConfig::CacheAppConfig() { Config::Call("cacheAppConfig"); }

bool VoAppConfig::GetIsStartInterstitial() { return Config::Call<bool>("getIsStartInterstitial"); }
bool VoAppConfig::GetIsStickee() { return Config::Call<bool>("getIsStickee"); }
bool VoAppConfig::GetIsLocalCBInterstititial() { return Config::Call<bool>("getIsLocalCBInterstititial"); }
bool VoAppConfig::GetIsChargingBoost() { return Config::Call<bool>("getIsChargingBoost"); }
bool VoAppConfig::GetIsFriendGame() { return Config::Call<bool>("getIsFriendGame"); }
bool VoAppConfig::GetIsMoreGame() { return Config::Call<bool>("getIsMoreGame"); }
bool VoAppConfig::GetIsRatingPage() { return Config::Call<bool>("getIsRatingPage"); }
bool VoAppConfig::GetIsGameWall() { return Config::Call<bool>("getIsGameWall"); }
bool VoAppConfig::GetIsRewardVideo() { return Config::Call<bool>("getIsRewardVideo"); }
bool VoAppConfig::GetIsCBVideoFirst() { return Config::Call<bool>("getIsCBVideoFirst"); }
float VoAppConfig::GetHBannerShowTime() { return Config::Call<float>("getHBannerShowTime"); }
float VoAppConfig::GetCBVideoRate() { return Config::Call<float>("getCBVideoRate"); }
float VoAppConfig::GetCBInterstitialRate() { return Config::Call<float>("getCBInterstitialRate"); }
std::string VoAppConfig::GetCBInterstitialLocation() { return Config::Call<std::string>("getCBInterstitialLocation"); }

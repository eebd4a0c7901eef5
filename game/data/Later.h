#pragma once
#include <string>

#include "game/native/KQJni.h"

// Stands for what the folders native and ads are about to bring, and goes with their arrival.
namespace later {

struct KQJni : ::KQJni {
  [[gnu::noipa]] static std::string GetAppVersion() { return "1.7.52"; }
  static int GetAppVersionCode() { return 10752; }
  [[gnu::noipa]] static std::string GetCountryCode() { return "US"; }
  [[gnu::noipa]] static std::string GetDeviceId() { return "1"; }
  static void Toast(const std::string&) {}
};
struct VoAppConfig {
  static float GetGameFunctionSettingFloat(const std::string&, float otherwise) { return otherwise; }
  static bool GetGameFunctionSettingBool(const std::string&, bool otherwise) { return otherwise; }
  [[gnu::noipa]] static std::string GetGameFunctionSettingString(const std::string&, const std::string& otherwise) {
    return otherwise;
  }
};
struct BVAd {
  static void OnAppUpdate() {}
};
struct IAPMgr {
  static constexpr bool isIapSupported = false;
};

}  // namespace later

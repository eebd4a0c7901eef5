#pragma once
#include "game/native/NativeClass.h"

// The phone's service for tests and activities, each described by a template, and what it wants to know of the player.
class TEService {
 public:
  using Text = const std::string&;
  using Texts = const std::vector<std::string>&;

  static void InitTeApi(Text appId, Text appKey, Text keyNumber, std::int64_t timeOut, bool isDebug) {
    Phone::Call("initTEApi", appId, appKey, keyNumber, timeOut, isDebug);
  }
  static void RequestABTest(Texts templateIds, Text userId, Text jsonParams) {
    Phone::Call("requestABTest", templateIds, userId, jsonParams);
  }
  static void RequestActivity(Texts templateIds, Text appVersion) {
    Phone::Call("requestActivity", templateIds, appVersion, std::optional<std::string>());
  }
  static bool IsInAbTest(Text templateId) { return Phone::Call<bool>("isInABTest", templateId); }
  static std::string GetStrategyInfo(Text templateId) {
    return Phone::Call<std::string>("getStrategyInfo", templateId);
  }
  static std::string GetConfigParams(Text templateId) {
    return Phone::Call<std::string>("getConfigParams", templateId);
  }
  static std::string GetActivityConfigParams(Text templateId) {
    return Phone::Call<std::string>("getActivityConfigParams", templateId);
  }
  static void SetAbTestOver(Text templateId) { Phone::Call("setABTestOver", templateId); }

  static void SetLevel(int level) { Phone::Call("setLevel", level); }
  static void SetClearLevel(int clearLevel) { Phone::Call("setClearLevel", clearLevel); }
  static void SetLevelConsume(int consumeNum) { Phone::Call("setLevelConsume", consumeNum); }
  static void SetCohortDays(int days) { Phone::Call("setCohortDays", days); }
  static void SetActiveDays(int days) { Phone::Call("setActiveDays", days); }
  static void SetPayAmount(float payAmount) { Phone::Call("setPayAmount", payAmount); }
  static void SetSinglePayAmount(float payAmount) { Phone::Call("setSinglePayAmount", payAmount); }
  static void SetOldPayAmount(float payAmount) { Phone::Call("setOldPayAmount", payAmount); }
  static void SetSystemActivate(Text systemActivate) { Phone::Call("setSystemActivate", systemActivate); }
  static void SetAppActive() { Phone::Call("setAppActive"); }

 private:
  using Phone = NativeClass<"com.bruvo.engage.te.domain.ABTestHelper">;
};

#pragma once
#include "game/native/NativeClass.h"

// Values that are packed with the application.
class LocalConfig {
 public:
  using Text = const std::string&;

  static std::string GetStaId() { return Phone::Call<std::string>("getStaId"); }
  static std::string GetFbPage() { return Phone::Call<std::string>("getFbPage"); }
  static std::string GetFeedbackEmail() { return Phone::Call<std::string>("getFeedbackEmail"); }
  static int GetIntValue(Text key) { return Phone::Call<int>("getIntValue", key); }
  static double GetDoubleValue(Text key) { return Phone::Call<double>("getDoubleValue", key); }
  static bool GetBoolValue(Text key) { return Phone::Call<bool>("getBoolValue", key); }
  static std::string GetStringValue(Text key) { return Phone::Call<std::string>("getStringValue", key); }
  static std::string GetAdjustEventToken(Text key) { return Phone::Call<std::string>("getAdjustEventToken", key); }
  static bool GetTestConfigValue(Text key) { return Phone::Call<bool>("getTestConfigValue", key); }

 private:
  using Phone = NativeClass<"com.plinth.bruvo.LocalConfig">;
};

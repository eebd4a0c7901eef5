#pragma once
#include "game/native/NativeClass.h"

// A second service for events, with crash notes, links and remote settings of its own.
class BVFirebase {
 public:
  using Text = const std::string&;

  static void AnalyticsLogEvent(Text eventId, Text paramsJson) {
    Phone::Call("analyticsLogEvent", eventId, paramsJson);
  }
  static void setFirebaseUserProperty(Text name, Text value) { Phone::Call("setUserProperty", name, value); }

  static void CrashlyticsLog(Text log) { Phone::Call("crashlyticsLog", log); }
  static void SetCrashlyticsCustomKey(Text key, Text value) { Phone::Call("setCrashlyticsCustomKey", key, value); }
  static void RecordException(Text message) { Phone::Call("recordException", message); }

  static std::string BuildLink(Text link, Text domain, Text appstoreId, Text androidPackage, bool shorten) {
    return Phone::Call<std::string>("buildLink", link, domain, appstoreId, androidPackage, shorten);
  }
  static std::string GetDynamicLinks() { return Phone::Call<std::string>("getDynamicLinks"); }
  static void RemoveDynamicLink(Text url) { Phone::Call("removeDynamicLink", url); }

  // --- Remote settings; the default where there is none.
  static bool getBoolValue(Text key, bool defaultvalue) {
    return RemoteConfig::Call<bool>("getBoolean", key, defaultvalue);
  }
  static std::int64_t getLongValue(Text key, std::int64_t defaultvalue) {
    return RemoteConfig::Call<std::int64_t>("getLong", key, defaultvalue);
  }
  static double getDoubleValue(Text key, double defaultvalue) {
    return RemoteConfig::Call<double>("getDouble", key, defaultvalue);
  }
  static std::string getStringValue(Text key, Text defaultvalue) {
    return RemoteConfig::Call<std::string>("getString", key, defaultvalue);
  }

 private:
  using Phone = NativeClass<"com.quillon.bruvo.template.PlinthFirebase">;
  using RemoteConfig = NativeClass<"com.moonbeak.android.BVFirebaseRemoteConfig">;
};

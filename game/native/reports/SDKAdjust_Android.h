#pragma once
#include "game/native/NativeClass.h"

// The phone's attribution service, a call each.
class SDKAdjust_Android {
 public:
  using Text = const std::string&;

  static bool IsOrganic() { return Phone::Call<bool>("isOrganic"); }
  static std::string AdjustGetAdid() { return Phone::Call<std::string>("adjustGetAdid"); }
  static std::string AdjustGetAttribution() { return Phone::Call<std::string>("adjustGetAttribution"); }
  static std::string AdjustGetAttrNetwork() { return Phone::Call<std::string>("adjustGetAttrNetwork"); }

  static void AdjustTrackEvent(Text token) { Phone::Call("adjustTrackEvent", token); }
  static void AdjustTrackEventRevenue(Text token, double amount, Text currency) {
    Phone::Call("adjustTrackEventRevenue", token, amount, currency);
  }
  static void AdjustTrackEventCallback(Text token, Text callbackParameters) {
    Phone::Call("adjustTrackEventCallback", token, callbackParameters);
  }
  static void AdjustTrackUrl(Text url, Text tracker, Text campaign_macro, Text adgroup, Text creative) {
    Phone::Call("adjustTrackUrl", url, tracker, campaign_macro, adgroup, creative);
  }

  // What goes with every later report.
  static void addSessionCallbackParameter(Text key, Text value) {
    Phone::Call("addSessionCallbackParameter", key, value);
  }
  static void removeSessionCallbackParameter(Text key) { Phone::Call("removeSessionCallbackParameter", key); }
  static void resetSessionCallbackParameters() { Phone::Call("resetSessionCallbackParameters"); }

 private:
  using Phone = NativeClass<"com.plinth.bruvo.PlinthAdjust">;
};

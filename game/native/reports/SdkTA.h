#pragma once
#include "game/native/NativeClass.h"

// The phone's analytics of events. Parameters are a record as JSON; "" stands for none.
class SdkTA {
 public:
  using Text = const std::string&;

  static bool GetIsEnabled() { return Phone::Call<bool>("isUserEnabled"); }
  static void Enable(bool enabled) { Phone::Call("userEnable", enabled); }
  static std::string GetDeviceId() { return Phone::Call<std::string>("getDeviceId"); }
  static std::string GetDistinctId() { return Phone::Call<std::string>("getDistinctId"); }
  static void Login(Text accountId) { Phone::Call("login", accountId); }
  static void Logout() { Phone::Call("logout"); }
  static void SetAccountId(Text accountId) { Phone::Call("setAccountId", accountId); }
  static void SetUserType(Text userType) { Phone::Call("setUserType", userType); }

  static void Track(Text eventName, Text jsonParameters) { Phone::Call("track", eventName, jsonParameters); }
  static void TrackFirstEvent(Text eventName, Text jsonParameters) {
    Phone::Call("trackFirstEvent", eventName, jsonParameters);
  }
  static void TrackUpdatableEvent(Text eventName, Text jsonParameters, Text eventId) {
    Phone::Call("trackUpdatableEvent", eventName, jsonParameters, eventId);
  }
  static void TrackOverWritableEvent(Text eventName, Text jsonParameters, Text eventId) {
    Phone::Call("trackOverWritableEvent", eventName, jsonParameters, eventId);
  }
  // What goes with every event from now on.
  static void SetSuperProperties(Text jsonParameters) { Phone::Call("setSuperProperties", jsonParameters); }

  // --- What is known of the player
  static void UserSet(Text jsonParameters) { Phone::Call("userSet", jsonParameters); }
  static void UserSetOnce(Text jsonParameters) { Phone::Call("userSetOnce", jsonParameters); }
  static void UserAdd(Text jsonParameters) { Phone::Call("userAdd", jsonParameters); }
  static void UserAppend(Text jsonParameters) { Phone::Call("userAppend", jsonParameters); }
  static void UserUnset(Text jsonArray) { Phone::Call("userUnset", jsonArray); }
  static void UserDelete() { Phone::Call("userDelete"); }

  // In whole seconds.
  static std::int64_t GetSessionTime() { return Phone::Call<std::int64_t>("getSessionTime") / 1000; }
  static std::int64_t GetLastEventSessionTime() { return Phone::Call<std::int64_t>("getLastEventSessionTime") / 1000; }

 private:
  using Phone = NativeClass<"com.bruvo.sdk.TA">;
};

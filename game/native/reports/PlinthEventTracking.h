#pragma once
#include "game/native/NativeClass.h"

// How far a start of the game came: "loading", "privacy_show", "privacy_callback", "enter".
class PlinthEventTracking {
 public:
  static void TrackGameEvent(const std::string& eventName, const std::string& eventParams = {}) {
    NativeClass<"com.bruvo.plintheventtracking.PlinthEventTracking">::Call("trackGameEvent", eventName, eventParams);
  }
};

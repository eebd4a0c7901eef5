#pragma once
#include "game/native/NativeClass.h"

// Two counts of days that the phone keeps.
class PlinthSta {
 public:
  static int GetAppOpenDays() { return Phone::Call<int>("getAppOpenDays"); }
  static int GetAppTotalDays() { return Phone::Call<int>("getAppTotalDays"); }

 private:
  using Phone = NativeClass<"com.plinth.bruvo.PlinthSta">;
};

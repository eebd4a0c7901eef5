#pragma once
#include "game/native/NativeClass.h"

// The account with which the phone's owner is known to it.
class BVAccountManager {
 public:
  static int QueryAccountState() { return Phone::Call<int>("queryAccountState"); }
  static std::string QueryAccount() { return Phone::Call<std::string>("queryAccount"); }

 private:
  using Phone = NativeClass<"com.moonbeak.android.AccountManager">;
};

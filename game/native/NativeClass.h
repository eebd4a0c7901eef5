#pragma once
#include <algorithm>

#include "phone/calls/NativeCalls.h"

// A class of the phone's by its path, whose static methods a facade calls:
//
//   using Phone = NativeClass<"com.plinth.bruvo.PlinthSta">;
//   static int GetAppOpenDays() { return Phone::Call<int>("getAppOpenDays"); }
template <std::size_t N>
struct ClassPath {
  constexpr ClassPath(const char (&path)[N]) { std::copy_n(path, N, text); }
  char text[N];
};

template <ClassPath kPath>
class NativeClass {
 public:
  template <class R = void, class... Args>
  static R Call(std::string_view method, const Args&... args) {
    return phone::NativeCalls::Call<R>(kPath.text, method, args...);
  }
};

#pragma once
#include <concepts>
#include <string>
#include <string_view>

// Lines for developers, written only while the test switch "Debug" is on. A text that takes some building is given as a
// function, which is called only when it is wanted:
//
//   DebugUtil::Log([&] { return "cards = " + table.Dump(); });
class DebugUtil {
 public:
  // Whether a test switch is on, asked anew each time. Set by whoever knows the phone's.
  static inline bool (*IsTestOn)(std::string_view key) = [](std::string_view) { return false; };
  static bool IsOn() { return IsTestOn("Debug"); }

  static void Log(const std::string& msg);
  static void Warning(const std::string& msg);
  static void Error(const std::string& msg);

  template <std::invocable F>
  static void Log(F text) {
    if (IsOn()) Log(text());
  }
};

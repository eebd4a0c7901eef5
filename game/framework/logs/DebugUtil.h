#pragma once
#include <concepts>
#include <string>

// Lines for developers, written only while the test switch "Debug" is on. A text that takes some building is given as a
// function, which is called only when it is wanted:
//
//   DebugUtil::Log([&] { return "cards = " + table.Dump(); });
class DebugUtil {
 public:
  static bool IsOn();

  static void Log(const std::string& msg);
  static void Warning(const std::string& msg);
  static void Error(const std::string& msg);

  template <std::invocable F>
  static void Log(F text) {
    if (IsOn()) Log(text());
  }
};

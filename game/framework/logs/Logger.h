#pragma once
#include <exception>
#include <string>
#include <string_view>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/text/Format.h"

namespace BV {

// Straight to the engine's log, whatever the level of the framework's own. Arguments take the places {0}, {1} … of a
// format.
class Logger {
 public:
  static void Log(const std::string& message) { engine::Log::Info(message); }
  static void LogWarning(const std::string& message) { engine::Log::Warning(message); }
  static void LogError(const std::string& message) { engine::Log::Error(message); }
  static void LogException(const std::exception& exception) {
    engine::Log::Exception(exception.what(), engine::LastThrowStack());
  }

  template <class... Args>
  static void LogFormat(std::string_view format, const Args&... args) {
    Log(engine::Format(format, args...));
  }
  template <class... Args>
  static void LogWarningFormat(std::string_view format, const Args&... args) {
    LogWarning(engine::Format(format, args...));
  }
  template <class... Args>
  static void LogErrorFormat(std::string_view format, const Args&... args) {
    LogError(engine::Format(format, args...));
  }
};

}  // namespace BV

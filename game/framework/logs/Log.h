#pragma once
#include <exception>
#include <string_view>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/text/Format.h"

namespace Nubra {

enum class LogLevel { None, Exception, Error, Warning, Normal, Max };
ENUM_NAMES(LogLevel, None, Exception, Error, Warning, Normal, Max)

// What the framework itself has to say, in the engine's log. Lines above its level are dropped. Arguments take the
// places {0}, {1} … of the text.
class Log {
 public:
  static inline LogLevel Level = LogLevel::Error;

  template <class... Args>
  static void i(std::string_view msg, const Args&... args) {
    if (Level >= LogLevel::Normal) engine::Log::Info(engine::Format(msg, args...));
  }
  template <class... Args>
  static void w(std::string_view msg, const Args&... args) {
    if (Level >= LogLevel::Warning) engine::Log::Warning(engine::Format(msg, args...));
  }
  template <class... Args>
  static void e(std::string_view msg, const Args&... args) {
    if (Level >= LogLevel::Error) engine::Log::Error(engine::Format(msg, args...));
  }
  static void e(const std::exception& error) {
    if (Level >= LogLevel::Exception) engine::Log::Exception(error.what(), engine::LastThrowStack());
  }
};

}  // namespace Nubra

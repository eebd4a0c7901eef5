#pragma once
#include <exception>
#include <string>

#include "engine/core/EnumNames.h"

namespace Nubra {

enum class LogLevel { None, Exception, Error, Warning, Normal, Max };
ENUM_NAMES(LogLevel, None, Exception, Error, Warning, Normal, Max)

// What the framework itself has to say, in the engine's log. Lines above its level are dropped.
class Log {
 public:
  static inline LogLevel Level = LogLevel::Error;

  static void i(const std::string& msg);
  static void w(const std::string& msg);
  static void e(const std::string& msg);
  static void e(const std::exception& error);
};

}  // namespace Nubra

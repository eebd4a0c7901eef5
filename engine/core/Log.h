#pragma once
#include <string>

#include "engine/core/EnumNames.h"
#include "engine/core/Event.h"

namespace engine {

enum class Severity { Info, Warning, Error, Exception };
ENUM_NAMES(Severity, Info, Warning, Error, Exception)

// The program's own log: lines on the error output, and a listener for whoever wants to keep them.
class Log {
 public:
  static void Info(const std::string& text) { Write(Severity::Info, text, {}); }
  static void Warning(const std::string& text) { Write(Severity::Warning, text, {}); }
  static void Error(const std::string& text) { Write(Severity::Error, text, {}); }
  static void Exception(const std::string& text, const std::string& stack) { Write(Severity::Exception, text, stack); }

  // Text, call stack and level. Never entered from inside itself: what a listener logs is only printed.
  static Event<const std::string&, const std::string&, Severity>& Listener();
  // Lines below this level are not printed; the listener gets them all the same.
  static void SetPrinted(Severity lowest);

 private:
  static void Write(Severity level, const std::string& text, const std::string& stack);
};

}  // namespace engine

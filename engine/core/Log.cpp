#include "engine/core/Log.h"

#include <cstdio>

namespace engine {

static LogLevel s_printed = LogLevel::Info;
static bool s_inListener = false;

Event<const std::string&, const std::string&, LogLevel>& Log::Listener() {
  static Event<const std::string&, const std::string&, LogLevel> listener;
  return listener;
}

void Log::SetPrinted(LogLevel lowest) { s_printed = lowest; }

void Log::Write(LogLevel level, const std::string& text, const std::string& stack) {
  if (level >= s_printed) {
    const std::string kind = level == LogLevel::Info ? "" : std::string(NameOf(level)) + ": ";
    std::fprintf(stderr, "%s%s\n%s", kind.c_str(), text.c_str(), stack.c_str());
  }
  if (s_inListener || Listener().IsEmpty()) return;
  s_inListener = true;
  Listener().Raise(text, stack, level);
  s_inListener = false;
}

}  // namespace engine

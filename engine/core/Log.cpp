#include "engine/core/Log.h"

#include <cstdio>

namespace engine {

static Severity s_printed = Severity::Info;
static bool s_inListener = false;

Event<const std::string&, const std::string&, Severity>& Log::Listener() {
  static Event<const std::string&, const std::string&, Severity> listener;
  return listener;
}

void Log::SetPrinted(Severity lowest) { s_printed = lowest; }

void Log::Write(Severity level, const std::string& text, const std::string& stack) {
  if (level >= s_printed) {
    const std::string kind = level == Severity::Info ? "" : std::string(NameOf(level)) + ": ";
    std::fprintf(stderr, "%s%s\n%s", kind.c_str(), text.c_str(), stack.c_str());
  }
  if (s_inListener || Listener().IsEmpty()) return;
  s_inListener = true;
  Listener().Raise(text, stack, level);
  s_inListener = false;
}

}  // namespace engine

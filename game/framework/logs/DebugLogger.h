#pragma once
#include <deque>
#include <string>

#include "engine/core/Log.h"
#include "game/framework/singletons/TMonoSingleton.h"

namespace engine {
class Text;
}

namespace Nubra {

// Keeps every line of the program's log in a file, and shows its errors on the screen. Started while the test switch
// "DebuggerLog" is on.
class DebugLogger : public TMonoSingleton<DebugLogger> {
 public:
  static constexpr std::string_view kAbsolutePath = "[Tools]/DebugLogger";

  // The file is outLog.txt, in the data folder or in one below it. It begins anew.
  void InitDebuggerLog(const std::string& dumpPath, bool dump2File, bool dump2Screen);

  // Who called the caller, as warnings of the framework's log.
  static void DumpStack();

 private:
  void OnLog(const std::string& text, const std::string& stack, engine::Severity level);
  void WriteLine(const std::string& text);
  void ShowLine(const std::string& text);

  std::string m_outpath;
  bool m_dump2File = false;
  engine::Ref<engine::Text> m_screen;  // none while nothing is shown
  std::deque<std::string> m_lines;     // the last errors
};

}  // namespace Nubra

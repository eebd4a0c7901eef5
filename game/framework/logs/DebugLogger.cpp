#include "game/framework/logs/DebugLogger.h"

#include "engine/scene/Register.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Text.h"
#include "game/framework/logs/Log.h"

namespace Nubra {

COMPONENT(DebugLogger)

static constexpr std::size_t kMostLines = 21;
static constexpr int kMostFrames = 5;

void DebugLogger::InitDebuggerLog(const std::string& dumpPath, bool dump2File, bool dump2Screen) {
  engine::Log::Info("Init[DebugLogger]");
  m_outpath = (dumpPath.empty() ? "" : dumpPath + "/") + "outLog.txt";
  m_dump2File = dump2File && engine::Guard(m_outpath, [this] {
                  engine::Log::Info("日志记录文件：" + engine::Files::GetPath(m_outpath));
                  engine::Files::Replace(m_outpath, "");
                });
  if (dump2Screen && !m_screen) {
    const auto lines = engine::Template::Load("debug/LogLines");
    if (lines) m_screen = lines->Make(GetObject())->GetBelow<engine::Text>();
  }
  const auto listen = engine::Bind<&DebugLogger::OnLog>(this);
  engine::Log::Listener().Remove(listen);
  if (m_dump2File || m_screen) engine::Log::Listener().Add(listen);
}

void DebugLogger::OnLog(const std::string& text, const std::string& stack, engine::Severity level) {
  if (m_dump2File) WriteLine(text);
  if (!m_screen || level < engine::Severity::Error) return;
  ShowLine(text);
  if (!stack.empty()) ShowLine(stack);
}

void DebugLogger::WriteLine(const std::string& text) {
  try {
    engine::Files::Append(m_outpath, text + "\n");
  } catch (const engine::Error& error) {
    m_dump2File = false;  // the next line would fail the same way
    engine::Log::Error(m_outpath + " ends here: " + error.what());
  }
}

void DebugLogger::ShowLine(const std::string& text) {
  if (m_lines.size() == kMostLines) m_lines.pop_front();
  m_lines.push_back(text);
  std::string all;
  for (const std::string& line : m_lines) all += line + "\n";
  m_screen->SetText(all);
}

void DebugLogger::DumpStack() {
  if (Log::Level < LogLevel::Warning) return;
  const std::string stack = engine::CallStack(3, kMostFrames);  // without this function and the two above it
  if (stack.empty()) return;
  Log::w("********** BEGIN STACK **********");
  Log::w(stack);
  Log::w("**********  END STACK **********");
}

}  // namespace Nubra

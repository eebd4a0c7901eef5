#include "game/framework/logs/DebugLogger.h"

#include "engine/storage/Files.h"

namespace Nubra {

static constexpr const char* kFile = "outLog.txt";

void DebugLogger::InitDebuggerLog() {
  engine::Log::Info("Init[DebugLogger]");
  if (!engine::Guard(kFile, [] { engine::Files::Replace(kFile, ""); })) return;
  engine::Log::Info("日志记录文件：" + engine::Files::GetPath(kFile));
  const auto listen = engine::Bind<&DebugLogger::OnLog>(this);
  engine::Log::Listener().Remove(listen);
  engine::Log::Listener().Add(listen);
}

void DebugLogger::OnLog(const std::string& text, const std::string&, engine::LogLevel) {
  try {
    engine::Files::Append(kFile, text + "\n");
  } catch (const engine::Error& error) {
    // The next line would fail the same way.
    engine::Log::Listener().Remove(engine::Bind<&DebugLogger::OnLog>(this));
    engine::Log::Error(std::string("outLog.txt ends here: ") + error.what());
  }
}

}  // namespace Nubra

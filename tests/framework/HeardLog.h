#pragma once
#include "engine/core/Log.h"
#include "game/framework/logs/Log.h"

// What the program logs while this lives, that of the framework too.
class HeardLog : public engine::Target {
 public:
  HeardLog() {
    Nubra::Log::Level = Nubra::LogLevel::Max;
    engine::Log::Listener().Add(engine::Bind<&HeardLog::OnLog>(this));
  }
  ~HeardLog() override {
    engine::Log::Listener().Remove(engine::Bind<&HeardLog::OnLog>(this));
    Nubra::Log::Level = Nubra::LogLevel::Error;
  }
  std::string Take() { return std::exchange(m_text, {}); }

 private:
  void OnLog(const std::string& text, const std::string&, engine::Severity) { m_text += text + "\n"; }

  std::string m_text;
};

#pragma once
#include <string>

#include "engine/core/Log.h"
#include "game/framework/TSingleton.h"

namespace Nubra {

// Keeps every line of the program's log in the file outLog.txt of the data folder. Started while the test switch
// "DebuggerLog" is on.
class DebugLogger : public TSingleton<DebugLogger>, public engine::Target {
 public:
  // Begins the file anew.
  void InitDebuggerLog();

 private:
  void OnLog(const std::string& text, const std::string& stack, engine::LogLevel level);
};

}  // namespace Nubra

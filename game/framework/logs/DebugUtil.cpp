#include "game/framework/logs/DebugUtil.h"

#include "engine/core/Log.h"

void DebugUtil::Log(const std::string& msg) {
  if (IsOn()) engine::Log::Info(msg);
}
void DebugUtil::Warning(const std::string& msg) {
  if (IsOn()) engine::Log::Warning(msg);
}
void DebugUtil::Error(const std::string& msg) {
  if (IsOn()) engine::Log::Error(msg);
}

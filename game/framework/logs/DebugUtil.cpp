#include "game/framework/logs/DebugUtil.h"

#include "engine/core/Log.h"
#include "game/native/KQJni.h"

bool DebugUtil::IsOn() { return KQJni::IsTestOn("Debug"); }

void DebugUtil::Log(const std::string& msg) {
  if (IsOn()) engine::Log::Info(msg);
}
void DebugUtil::Warning(const std::string& msg) {
  if (IsOn()) engine::Log::Warning(msg);
}
void DebugUtil::Error(const std::string& msg) {
  if (IsOn()) engine::Log::Error(msg);
}

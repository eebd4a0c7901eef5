#include "game/framework/logs/Log.h"

#include "engine/core/Guard.h"
#include "engine/core/Log.h"

namespace Nubra {

void Log::i(const std::string& msg) {
  if (Level >= LogLevel::Normal) engine::Log::Info(msg);
}
void Log::w(const std::string& msg) {
  if (Level >= LogLevel::Warning) engine::Log::Warning(msg);
}
void Log::e(const std::string& msg) {
  if (Level >= LogLevel::Error) engine::Log::Error(msg);
}
void Log::e(const std::exception& error) {
  if (Level >= LogLevel::Exception) engine::Log::Exception(error.what(), engine::LastThrowStack());
}

}  // namespace Nubra

#include "game/native/KQJni.h"

#include "phone/calls/NativeCalls.h"

bool KQJni::IsTestOn(std::string_view key) {
  return phone::NativeCalls::Call<bool>("com.quillon.bruvo.template.KQJni", "isTestOn", std::string(key));
}

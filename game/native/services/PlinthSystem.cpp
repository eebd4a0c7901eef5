#include "game/native/services/PlinthSystem.h"

#include "engine/draw/Camera.h"
#include "game/framework/Utils.h"
#include "game/native/NativeClass.h"

using System = NativeClass<"com.plinth.bruvo.PlinthSystem">;

void PlinthSystem::SetEnableSlideBack(bool isEnable) { System::Call("setEnableSlideBack", isEnable); }
int PlinthSystem::GetOSSetting(const std::string& key) { return System::Call<int>("getOSSetting", key); }
bool PlinthSystem::IsSupportsVibration() { return System::Call<bool>("isSupportsVibration"); }
bool PlinthSystem::IsGestureMode() { return System::Call<bool>("isGestureMode"); }

engine::Rect PlinthSystem::GetSafeArea() {
  return StringToRect(System::Call<std::string>("getSafeArea"), engine::Camera::ScreenSize().y);
}

engine::Rect PlinthSystem::StringToRect(std::string_view str, float screenHeight) {
  if (str.size() < 2) return {};
  str = str.substr(1, str.size() - 2);
  std::vector<std::string_view> edges;
  while (!str.empty()) {
    const auto end = std::min(str.find(", "), str.size());
    if (end > 0) edges.push_back(str.substr(0, end));
    str.remove_prefix(std::min(end + 2, str.size()));
  }
  if (edges.size() != 4) return {};
  const auto read = [&edges](int edge) { return static_cast<float>(Utils::ReadInt(edges[edge]).value()); };
  return {{read(0), screenHeight - read(1)}, {read(2) - read(0), read(3) - read(1)}};
}

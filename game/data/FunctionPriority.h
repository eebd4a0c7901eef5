#pragma once

namespace UI_B {

// In which order the game page shows what waits at its start: the highest first.
struct FunctionPriority {
  static constexpr int Update = 999;
  static constexpr int AppStart = 400;
  static constexpr int AppLaunch = 300;
  static constexpr int BackToHomeNotification = 200;
  static constexpr int Guide = 100;
  static constexpr int OpenRemainingAppLaunchNotification = 98;
};

}  // namespace UI_B

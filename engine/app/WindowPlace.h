#pragma once

namespace engine {

// Keeps the window's place and size from one start to the next, and whether it fills the screen.
class WindowPlace {
 public:
  static void Restore();
  static void Save();  // only of a window that was restored
  static void ToggleFullScreen();
};

}  // namespace engine

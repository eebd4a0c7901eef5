#pragma once
#include "engine/core/Shapes.h"

namespace engine {

// The part of the screen that nothing covers.
class SafeArea {
 public:
  // In canvas units of the game's screen, from the lower left; a desktop window is safe all over.
  static Rect Get();
  static void Set(const Rect& area);
};

}  // namespace engine

#pragma once
#include "engine/draw/PixelRect.h"

namespace engine {

// A window can be shown a part of its new picture alone, where the system has a way to do so: a clock that ticks then
// costs next to nothing.
class WindowPart {
 public:
  // For the window whose context is current.
  static bool IsPossible();
  // Brings what was drawn there to the window; what lies beside it may be anything.
  static void Show(const PixelRect& part);
};

}  // namespace engine

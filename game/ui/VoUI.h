#pragma once
#include "engine/core/Shapes.h"
#include "engine/scene/Object.h"

// Where something lies, for the phone's own things, and its sign of waiting.
class VoUI {
 public:
  // Its upper left corner, from the lower left one of the screen, and its size; in pixels.
  static engine::Rect ToScreenRect(const engine::Ref<engine::Object>& rect);
  static void StartActivityIndicator();
  static void StopActivityIndicator();
};

#pragma once
#include "engine/ui/Canvas.h"

// Switches for everything on an object and below it.
class UITools {
 public:
  static void SetCanvasState(const engine::Ref<engine::Object>& root, bool state) {
    for (const auto& canvas : root->GetAllBelow<engine::Canvas>()) canvas->SetEnabled(state);
  }
  // Whether its canvases can be touched.
  static void SetGraphicRaycasterState(const engine::Ref<engine::Object>& root, bool state) {
    for (const auto& canvas : root->GetAllBelow<engine::Canvas>()) canvas->SetTouchable(state);
  }
};

#pragma once
#include <string>

#include "engine/core/Shapes.h"

// A few services of the phone's system.
class PlinthSystem {
 public:
  static void SetEnableSlideBack(bool isEnable);  // a swipe from the edge as the back key
  static int GetOSSetting(const std::string& key);
  static bool IsSupportsVibration();
  static bool IsGestureMode();
  static std::string GetLocalizedBundleDisplayName() { return ""; }

  // In pixels, for a screen measured from its top.
  static engine::Rect GetSafeArea();
  // Of the text "[left, top, right, bottom]"; any other is an empty area. Throws for parts that aren't numbers.
  static engine::Rect StringToRect(std::string_view str, float screenHeight);
};

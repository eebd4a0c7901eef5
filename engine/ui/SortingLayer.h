#pragma once
#include "engine/core/EnumNames.h"

namespace engine {

// Back to front.
enum class SortingLayer {
  Default,
  PageLayer,
  BgEffectLayer,
  UILayer,
  HintLayer,
  PopupLayer,
  UIEffectLayer,
  GlobalControlLayer,
  SystemLayer
};
ENUM_NAMES(SortingLayer, Default, PageLayer, BgEffectLayer, UILayer, HintLayer, PopupLayer, UIEffectLayer,
           GlobalControlLayer, SystemLayer)

}  // namespace engine

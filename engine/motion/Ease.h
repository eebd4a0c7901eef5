#pragma once
#include "engine/core/EnumNames.h"

namespace engine {

enum class Ease {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InCirc,
  OutCirc,
  InOutCirc,
  InBack,
  OutBack,
  InOutBack,
  InElastic,
  OutElastic,
  InOutElastic,
  InBounce,
  OutBounce,
  InOutBounce,
};
ENUM_NAMES(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart,
           OutQuart, InOutQuart, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic,
           InOutElastic, InBounce, OutBounce, InOutBounce)

// The way from 0 to 1 at a time from 0 to 1. Back and elastic leave that range on the way.
float Apply(Ease ease, float time);

}  // namespace engine

#pragma once
#include <glm/vec2.hpp>

#include "engine/core/Fields.h"

// How the cards leave the table before a 3D win animation. Times are seconds.
namespace Ani3D {

struct FadeUpAnimDefine {
  float intervalTime = 0.04f;  // between two cards
  FIELDS(intervalTime)
};

struct FlyAnimDefine {
  glm::vec2 fadeAnimScaleRange{1.1f, 1.8f};  // every other card is so much larger
  float fadeAnimScale = 0.2f;
  float endPos_backOffset = 1;  // towards the player
  float endPos_downOffset = 1;
  float fadeAnimScaleDelay = 0;
  FIELDS(fadeAnimScaleRange, fadeAnimScale, endPos_backOffset, endPos_downOffset, fadeAnimScaleDelay)
};

struct RotationAnimDefine {
  float animTime = 0.267f;
  float intervalTime = 0.0178f;  // between two cards
  FIELDS(animTime, intervalTime)
};

}  // namespace Ani3D

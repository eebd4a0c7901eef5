#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {

static constexpr float kPi = std::numbers::pi_v<float>;
static constexpr float kOvershoot = 1.70158f;  // a tenth beyond the end

static float Bounce(float t) {
  constexpr float k = 7.5625f;
  constexpr float part = 1 / 2.75f;
  if (t < part) return k * t * t;
  if (t < 2 * part) return k * (t - 1.5f * part) * (t - 1.5f * part) + 0.75f;
  if (t < 2.5f * part) return k * (t - 2.25f * part) * (t - 2.25f * part) + 0.9375f;
  return k * (t - 2.625f * part) * (t - 2.625f * part) + 0.984375f;
}

// The way out of each family; in is the same backwards, and in-out is half of each.
static float Out(Ease family, float t) {
  const float left = 1 - t;
  switch (family) {
    case Ease::OutSine:
      return std::sin(t * kPi / 2);
    case Ease::OutQuad:
      return 1 - left * left;
    case Ease::OutCubic:
      return 1 - left * left * left;
    case Ease::OutQuart:
      return 1 - left * left * left * left;
    case Ease::OutCirc:
      return std::sqrt(1 - left * left);
    case Ease::OutBack:
      return 1 - left * left * ((kOvershoot + 1) * left - kOvershoot);
    case Ease::OutElastic:
      return 1 + std::exp2(-10 * t) * std::sin((t - 0.075f) * 2 * kPi / 0.3f);
    case Ease::OutBounce:
      return Bounce(t);
    default:
      return t;
  }
}

float Apply(Ease ease, float time) {
  if (time <= 0) return 0;
  if (time >= 1) return 1;
  if (ease == Ease::Linear) return time;
  // After Linear come the families, each with in, out and in-out.
  const int index = static_cast<int>(ease) - 1;
  const Ease family = static_cast<Ease>(index / 3 * 3 + 2);
  switch (index % 3) {
    case 0:
      return 1 - Out(family, 1 - time);
    case 1:
      return Out(family, time);
    default:
      return time < 0.5f ? (1 - Out(family, 1 - 2 * time)) / 2 : (1 + Out(family, 2 * time - 1)) / 2;
  }
}

}  // namespace engine

#pragma once

#include "engine/motion/Tween.h"

namespace engine {

// Owns and runs all tweens that are not steps of a sequence.
class Tweens {
 public:
  static Ref<Tween> Add(const Owned<Tween>& tween);
  // A part of the frame.
  static void Run();
  static void Clear();

 private:
  friend class Sequence;
  friend class Tween;

  static Owned<Tween> Take(const Ref<Tween>& tween);
  static double Now(const Tween& tween);
};

}  // namespace engine

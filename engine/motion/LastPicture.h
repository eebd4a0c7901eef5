#pragma once
#include "engine/core/Ref.h"

namespace engine {

class Canvas;
class Graphic;

// What was last seen of something fades in its place, as fast as dialogs come and whatever the game's time does. The
// thing itself can go at once.
class LastPicture {
 public:
  static void LetFade(const Canvas& canvas, float seconds = 0.14f);
  // For what stays and will look different from now on: above it.
  static void FadeToNext(const Canvas& canvas);
  // A graphic that has been taken out of a canvas: right below where that was.
  static void LetFade(const Ref<Graphic>& graphic, const Canvas& canvas, float seconds);
};

}  // namespace engine

#pragma once
#include <string>

#include "engine/core/Callback.h"

namespace phone {

// What takes the player away from the game for a while: an advert, a question, another program. The game is paused
// before it and goes on after it, since by that alone it knows that he was away. One after the other, and never inside
// the call that asks for it.
class Cover {
 public:
  // Shows it with the game already paused. Whatever is shown closes it in the end: the game goes on in the next frame,
  // and before anything else it hears what it was told meanwhile.
  static void Open(engine::Callback<> show);
  static void Close();
  // Nothing to show: he is back at once, and then the game hears the answer.
  static void Pass(std::string message, std::string text);
  static void Pass();

  // A part of the frame.
  static void Step();
};

}  // namespace phone

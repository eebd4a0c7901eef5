#pragma once
#include <string>

union SDL_Event;

namespace engine {

// Turns what the player does with mouse and keys into the game's pointer, keys and typed text. F11 is the window's own.
class WindowInput {
 public:
  static void Handle(const SDL_Event& event);
  // A key that goes down and up again, by the name on it: "A", "Escape", "F11", "Ctrl+Z". False when there is none.
  static bool Press(const std::string& name);
};

}  // namespace engine

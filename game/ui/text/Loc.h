#pragma once
#include <string>
#include <string_view>

// The game's texts in the player's language.
struct Loc {
  // The key itself when it has no text.
  static std::string Get(std::string_view key);
};

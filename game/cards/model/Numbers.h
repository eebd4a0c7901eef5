#pragma once
#include <charconv>
#include <string>
#include <string_view>

#include "engine/core/Error.h"

// Numbers in stored texts.
namespace CardGame {

inline void AppendNumber(std::string& to, int number) {
  char digits[12];
  to.append(digits, std::to_chars(digits, digits + sizeof(digits), number).ptr);
}

// Throws engine::Error for anything but a plain decimal number.
inline int ReadNumber(std::string_view text) {
  int number = 0;
  const char* end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, number);
  if (error != std::errc() || stop != end)
    throw engine::Error("not a number: \"" + std::string(text.substr(0, 20)) + "\"");
  return number;
}

}  // namespace CardGame

#include "engine/text/Format.h"

#include <charconv>

namespace engine {

std::string ToArgument(std::string_view text) { return std::string(text); }
std::string ToArgument(long long number) { return std::to_string(number); }
std::string ToArgument(double number) {
  char digits[32];
  // A float's own shortest form: 0.1f is 0.1, not 0.10000000149011612.
  const auto narrow = static_cast<float>(number);
  const auto end = static_cast<double>(narrow) == number ? std::to_chars(digits, digits + sizeof(digits), narrow).ptr
                                                         : std::to_chars(digits, digits + sizeof(digits), number).ptr;
  return {digits, end};
}

std::string FormatTexts(std::string_view text, const std::vector<std::string>& arguments) {
  std::string result;
  while (!text.empty()) {
    const auto brace = text.find('{');
    result += text.substr(0, brace);
    if (brace == text.npos) break;
    text.remove_prefix(brace);
    std::size_t number = 0;
    const char* end = text.data() + text.size();
    const auto read = std::from_chars(text.data() + 1, end, number);
    if (read.ec == std::errc() && read.ptr != end && *read.ptr == '}' && number < arguments.size()) {
      result += arguments[number];
      text.remove_prefix(static_cast<std::size_t>(read.ptr - text.data()) + 1);
    } else {
      result += '{';
      text.remove_prefix(1);
    }
  }
  return result;
}

}  // namespace engine

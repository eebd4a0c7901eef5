#pragma once
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

// Puts the arguments into the places {0}, {1} … of a text. Never fails: a place without an argument stays as it stands,
// and so does every other brace.
std::string FormatTexts(std::string_view text, const std::vector<std::string>& arguments);

// The arguments are texts and numbers; real numbers are written as short as they can be.
template <class... Args>
std::string Format(std::string_view text, const Args&... arguments);

std::string ToArgument(std::string_view text);
std::string ToArgument(long long number);
std::string ToArgument(double number);

template <class... Args>
std::string Format(std::string_view text, const Args&... arguments) {
  [[maybe_unused]] const auto write = []<class T>(const T& argument) {
    if constexpr (std::is_integral_v<T>) {
      return ToArgument(static_cast<long long>(argument));
    } else if constexpr (std::is_floating_point_v<T>) {
      return ToArgument(static_cast<double>(argument));
    } else {
      return ToArgument(std::string_view(argument));
    }
  };
  return FormatTexts(text, {write(arguments)...});
}

}  // namespace engine

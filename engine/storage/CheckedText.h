#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A file's text behind a first line that tells what it is, and its check sum, so that damage shows:
//
//   spider store 1 8f3a2b1c
std::string WithCheckSum(std::string_view kind, std::string_view text);

// The text alone. None when it is of another kind, damaged or cut short.
std::optional<std::string_view> WithoutCheckSum(std::string_view kind, std::string_view file);

}  // namespace engine

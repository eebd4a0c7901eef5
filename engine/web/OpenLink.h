#pragma once
#include <string>
#include <string_view>

namespace engine {

// Opens a web page or a new mail in the desktop's own program. Only http, https and mailto; false for anything else,
// and when the desktop has no way to open links.
bool OpenLink(const std::string& address);

// Any text as a part of an address.
std::string EscapeForLink(std::string_view text);

}  // namespace engine

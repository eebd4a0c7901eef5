#pragma once
#include <string>

namespace engine {

// Opens a web page or a new mail in the desktop's own program. Only http, https and mailto; false for anything else,
// and when the desktop has no way to open links.
bool OpenLink(const std::string& address);

}  // namespace engine

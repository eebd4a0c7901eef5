#pragma once
#include <string_view>

namespace engine {

// Whether a name may be used as a path below a folder: parts of ordinary characters, nothing that leads out of it.
bool IsSafePath(std::string_view path);

}  // namespace engine

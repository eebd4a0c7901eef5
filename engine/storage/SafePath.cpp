#include "engine/storage/SafePath.h"

#include <algorithm>

namespace engine {

bool IsSafePath(std::string_view path) {
  for (;;) {
    const auto slash = path.find('/');
    const std::string_view part = path.substr(0, slash);
    // No empty part, so no absolute path either; a leading point would be "..", or a hidden file.
    if (part.empty() || part.size() > 200 || part.front() == '.') return false;
    if (std::any_of(part.begin(), part.end(), [](char c) { return (c >= 0 && c < ' ') || c == '\\' || c == 127; })) {
      return false;
    }
    if (slash == path.npos) return true;
    path.remove_prefix(slash + 1);
  }
}

}  // namespace engine

#pragma once
#include <string>

namespace engine {

// The desktop's clipboard. Without a window it is empty.
class Clipboard {
 public:
  static void SetText(const std::string& text);
  static std::string GetText();
};

}  // namespace engine

#pragma once
#include <string_view>

// The phone's general services.
class KQJni {
 public:
  // Whether a test switch is on, asked anew each time.
  static bool IsTestOn(std::string_view key);
};

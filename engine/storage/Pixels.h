#pragma once
#include <cstdint>
#include <vector>

namespace engine {

// A picture in plain memory: rows from the top, four bytes a pixel (blue, green, red, alpha), premultiplied.
struct Pixels {
  int width = 0;
  int height = 0;
  std::vector<std::uint8_t> bytes;
};

}  // namespace engine

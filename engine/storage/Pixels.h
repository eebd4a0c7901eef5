#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

// A picture in plain memory: rows from the top, four bytes a pixel (blue, green, red, alpha), premultiplied.
struct Pixels {
  int width = 0;
  int height = 0;
  std::vector<std::uint8_t> bytes;
};

// Empty for what is no JPEG.
Pixels FromJpeg(std::string_view jpeg);

}  // namespace engine

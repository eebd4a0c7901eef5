#pragma once
#include <string>

namespace engine {

struct Pixels;

// The picture as the bytes of a PNG file, without its transparency.
std::string ToPng(const Pixels& pixels);

}  // namespace engine

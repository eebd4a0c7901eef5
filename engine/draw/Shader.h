#pragma once
#include <cstdint>
#include <initializer_list>

namespace engine {

// A program of the graphics driver, for OpenGL 3.3 and ES 3.0 alike. The inputs get their places in the given order.
std::uint32_t LinkShader(const char* vertex, const char* fragment, std::initializer_list<const char*> inputs);

}  // namespace engine

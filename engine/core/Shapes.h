#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/Fields.h"

namespace engine {

// Red, green, blue and alpha from 0 to 1, not premultiplied. White unless said otherwise.
struct Color {
  float r = 1;
  float g = 1;
  float b = 1;
  float a = 1;

  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  friend bool operator==(const Color&, const Color&) = default;
  friend Color operator*(const Color& x, const Color& y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }

  FIELDS(r, g, b, a)
};

// A rectangle by its lower left corner; y points up.
struct Rect {
  glm::vec2 min{0, 0};
  glm::vec2 size{0, 0};

  glm::vec2 Max() const { return min + size; }
  glm::vec2 Center() const { return min + size * 0.5f; }
  bool Contains(glm::vec2 point) const {
    return point.x >= min.x && point.y >= min.y && point.x < min.x + size.x && point.y < min.y + size.y;
  }
  // With a positive area in common; touching edges do not count.
  bool Overlaps(const Rect& other) const {
    return min.x < other.Max().x && other.min.x < Max().x && min.y < other.Max().y && other.min.y < Max().y;
  }
  friend bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace engine

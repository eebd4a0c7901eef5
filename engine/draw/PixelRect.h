#pragma once
#include <algorithm>

namespace engine {

// Whole pixels of a picture, from its lower left corner; max is outside.
struct PixelRect {
  int left = 0;
  int bottom = 0;
  int right = 0;
  int top = 0;

  bool IsEmpty() const { return left >= right || bottom >= top; }
  int Area() const { return IsEmpty() ? 0 : (right - left) * (top - bottom); }
  bool Overlaps(const PixelRect& o) const {
    return left < o.right && o.left < right && bottom < o.top && o.bottom < top;
  }
  bool Holds(const PixelRect& o) const {
    return left <= o.left && bottom <= o.bottom && right >= o.right && top >= o.top;
  }
  PixelRect Cut(const PixelRect& o) const {
    return {std::max(left, o.left), std::max(bottom, o.bottom), std::min(right, o.right), std::min(top, o.top)};
  }
  PixelRect Join(const PixelRect& o) const {
    if (IsEmpty()) return o;
    if (o.IsEmpty()) return *this;
    return {std::min(left, o.left), std::min(bottom, o.bottom), std::max(right, o.right), std::max(top, o.top)};
  }
  friend bool operator==(const PixelRect&, const PixelRect&) = default;
};

}  // namespace engine

#pragma once

namespace Plexa {

// In pixels, from the lower left corner.
struct IntegerRectangle {
  int x = 0;
  int y = 0;
  int width = 0;
  int height = 0;

  int Right() const { return x + width; }
  int Top() const { return y + height; }
  friend bool operator==(const IntegerRectangle&, const IntegerRectangle&) = default;
};

}  // namespace Plexa

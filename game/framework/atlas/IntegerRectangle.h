#pragma once
#include <string>

#include "engine/core/Shapes.h"
#include "engine/text/Format.h"

namespace Plexa {

// In pixels, from the lower left corner.
struct IntegerRectangle {
  int x = 0;
  int y = 0;
  int width = 0;
  int height = 0;

  static IntegerRectangle From(const engine::Rect& rect) {  // without what lies behind the points
    return {static_cast<int>(rect.min.x), static_cast<int>(rect.min.y), static_cast<int>(rect.size.x),
            static_cast<int>(rect.size.y)};
  }

  int Right() const { return x + width; }
  int Top() const { return y + height; }
  int Size() const { return width * height; }
  engine::Rect Rect() const { return {{x, y}, {width, height}}; }
  std::string ToText() const {
    return engine::Format("x{0}_y:{1}_width:{2}_height{3}_top:{4}_right{5}", x, y, width, height, Top(), Right());
  }
  friend bool operator==(const IntegerRectangle&, const IntegerRectangle&) = default;
};

}  // namespace Plexa

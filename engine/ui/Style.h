#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Shapes.h"

namespace engine {

// How a kind of text looks. What a text sets itself wins.
struct TextStyle {
  std::string font = "NotoSans-Bold";
  float size = 40;
  Color color;
  float outline = 0;
  Color outlineColor{0, 0, 0, 1};
  glm::vec2 shadow{0, 0};
  Color shadowColor{0, 0, 0, 0.5f};
};

// The style sheet, assets/ui/style.style.xml: colours and text styles by name, so that a whole family changes at once.
class Style {
 public:
  // A name of the sheet, #rrggbb or #rrggbbaa; none when it is neither.
  static std::optional<Color> FindColor(std::string_view text);
  static const TextStyle* FindText(std::string_view name);
  // A size or a spacing in canvas units.
  static std::optional<float> FindSize(std::string_view name);

  // Replaces the sheet, for tests. Throws Error when it is faulty.
  static void Read(std::string_view xml);
};

}  // namespace engine

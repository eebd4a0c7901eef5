#pragma once
#include <string>

#include "engine/ui/Graphic.h"

namespace engine {

enum class Align { Left, Center, Right };
ENUM_NAMES(Align, Left, Center, Right)
enum class VerticalAlign { Top, Middle, Bottom };
ENUM_NAMES(VerticalAlign, Top, Middle, Bottom)

// Words in any script. Tags: <color=#rrggbb>…</color>, <size=40>…</size>, <icon=ui/coin>. A text placed by key follows
// a change of language.
class Text : public Graphic {
 public:
  const std::string& GetText() const { return m_text; }
  void SetText(std::string text);
  void SetKey(std::string key);
  float GetFontSize() const { return m_fontSize; }
  void SetFontSize(float size);
  float GetPreferredWidth() const;
  float GetPreferredHeight() const;

  void Draw(DrawList& list) override;

 private:
  std::string m_text;
  std::string m_key;
  std::string m_style;  // of the style sheet: font, size, colour, outline, shadow; what is set here wins
  std::string m_font;
  float m_fontSize = 0;
  bool m_bestFit = true;  // shrinks to its rectangle; fontSize is the largest
  bool m_wrap = true;
  Align m_align = Align::Center;
  VerticalAlign m_verticalAlign = VerticalAlign::Middle;
  float m_outline = 0;
  Color m_outlineColor{0, 0, 0, 1};
  glm::vec2 m_shadow{0, 0};
  Color m_shadowColor{0, 0, 0, 0.5f};
  FIELDS(m_text, m_key, m_style, m_font, m_fontSize, m_bestFit, m_wrap, m_align, m_verticalAlign, m_outline,
         m_outlineColor, m_shadow, m_shadowColor)
};

}  // namespace engine

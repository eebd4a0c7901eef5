#pragma once
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

enum class ArtTextAlign { Center, Left, Right };
ENUM_NAMES(ArtTextAlign, Center, Left, Right)

// A text of drawn letters, all of the same width. What has no picture leaves its place empty.
class ArtText : public engine::Component {
 public:
  const std::string& GetText() const { return m_text; }
  void SetText(std::string value);
  const engine::Color& GetTextColor() const { return m_textColor; }
  void SetTextColor(engine::Color color);

 protected:
  void OnStart() override { Render(); }

 private:
  struct ArtCharacter {
    std::string character;
    engine::SpritePtr sprite;
    FIELDS(character, sprite)
  };

  void Render();

  std::string m_text;
  engine::Color m_textColor;
  ArtTextAlign m_align = ArtTextAlign::Center;
  float m_gapX = 0;
  std::vector<ArtCharacter> m_artChars;
  FIELDS(m_text, m_textColor, m_align, m_gapX, m_artChars)
};

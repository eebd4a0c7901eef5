#pragma once
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

class ButtonTrophy;
namespace engine {
class Slider;
class Text;
}  // namespace engine

// The player's level, and how far it is to the next one.
class ExpBar : public engine::Component {
 public:
  // What the player is to see of his experience, at once.
  void ShowExp();
  // Experience flies in, and the bar grows while it arrives.
  void ExpTokensFly(int exp, glm::vec3 startPosition, engine::Callback<> finishedCallback);
  void IncreaseExpAnimated(int exp, float duration, engine::Callback<> finishedCallback);

 protected:
  void OnEnable() override { ShowExp(); }

 private:
  void ShowLevel(int level);

  engine::Ref<engine::Slider> m_sliderExp;
  engine::Ref<engine::Text> m_textLevel;
  engine::SpritePtr m_sprExp;
  engine::Ref<ButtonTrophy> m_buttonTrophy;
  FIELDS(m_sliderExp, m_textLevel, m_sprExp, m_buttonTrophy)
};

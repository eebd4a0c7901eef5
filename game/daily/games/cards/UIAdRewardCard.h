#pragma once
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
class Text;
class Tween;
}  // namespace engine

namespace UI_B {

// A card with a prize on its face.
class UIAdRewardCard : public engine::Component {
 public:
  void SetData(int index, int coins, const engine::SpritePtr& rewardIcon,
               engine::Callback<const engine::Ref<UIAdRewardCard>&> clickCallback);
  int GetCoins() const { return m_coins; }
  void ActiveClick(bool active);

  // Turns over, about a line at a height from 0 to 1.
  void Filp(float flipPosition = 0.5f, float delay = 0);
  // Moves a little, as if it wanted to be taken.
  void Drift();
  // Begins to shine.
  void Flash();

 private:
  void OnClick();
  void ShowSide();

  engine::Ref<engine::Object> m_content;
  engine::Ref<engine::Object> m_back;
  engine::Ref<engine::Object> m_front;
  engine::Ref<engine::Image> m_imageReward;
  engine::Ref<engine::Text> m_textReward;
  engine::Ref<engine::Button> m_buttonMain;
  engine::Ref<engine::Image> m_imageLight;

  int m_index = 0;
  int m_coins = 0;
  bool m_isOpen = false;
  engine::Ref<engine::Tween> m_drift;
  engine::Callback<const engine::Ref<UIAdRewardCard>&> m_clickCallback;
  FIELDS(m_content, m_back, m_front, m_imageReward, m_textReward, m_buttonMain, m_imageLight)
  METHODS(OnClick)
};

}  // namespace UI_B

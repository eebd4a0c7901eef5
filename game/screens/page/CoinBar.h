#pragma once
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace UI_B {

// The counter of coins. It shows what it was told; whoever changes the player's coins tells it.
class CoinBar : public engine::Component {
 public:
  void ShowCoin(int coins);
  void IncreaseCoinAnimated(int coins, float duration, engine::Callback<> finishedCallback);
  // Coins fly to it, and it counts while they arrive.
  void CoinTokensFly(int coins, bool bShowText, glm::vec3 startPositon, engine::Callback<> finishedCallback);

 protected:
  void OnEnable() override;

 private:
  void OpenShop();

  engine::Ref<engine::Text> m_textCoins;
  engine::Ref<engine::Object> m_imageCoin;
  engine::SpritePtr m_sprCoin;
  int m_currentDisplayedCoins = 0;  // shown, or being counted to
  FIELDS(m_textCoins, m_imageCoin, m_sprCoin)
  METHODS(OpenShop)
};

}  // namespace UI_B

#pragma once
#include "engine/scene/Component.h"

namespace CardGame {
class CardUI;
struct CardFaceTheme;
}  // namespace CardGame
namespace engine {
class Image;
}

// A card that turns over to show a new face. Its animator does the turning, and calls OnCardAppear at its end.
class CardFaceAnimation : public engine::Component {
 public:
  int cardNo = 0;
  const CardGame::CardFaceTheme* cardFaceTheme = nullptr;
  engine::Callback<> cardAppearCallBack;  // called once

  // Shows the face at once, and nothing else.
  void ForceSkip();

 protected:
  void OnStart() override;

 private:
  void OnCardAppear() { std::exchange(cardAppearCallBack, nullptr)(); }
  void PlayAppearSound();
  void PlayShinningSound();
  void PlayKnockSound();

  engine::Ref<engine::Image> m_cardBackObj;
  engine::Ref<engine::Object> m_cardFaceContainerObj;
  engine::Ref<CardGame::CardUI> m_realShopCard;
  FIELDS(m_cardBackObj, m_cardFaceContainerObj, m_realShopCard)
  METHODS(OnCardAppear)
};

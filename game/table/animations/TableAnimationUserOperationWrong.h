#pragma once
#include "game/table/CardUI.h"
#include "game/table/animations/TableAnimation.h"

namespace CardGame {

// A card that can't move shakes, with all that lie on it.
class TableAnimationUserOperationWrong : public TableAnimation {
 public:
  TableAnimationUserOperationWrong(AnimationTag aTag, engine::Ref<CardUI> card, float animationDuration)
      : TableAnimation(aTag), m_cardUI(std::move(card)), m_animationDuration(animationDuration) {}

 protected:
  void Start() override;
  // The cards on the tapped one go back to their places.
  void Stop() override;

 private:
  void OnShaken();

  const engine::Ref<CardUI> m_cardUI;
  const float m_animationDuration;
  CardUIs m_animatedCards;  // the tapped one first
};

}  // namespace CardGame

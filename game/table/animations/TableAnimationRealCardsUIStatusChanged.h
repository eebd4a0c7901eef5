#pragma once
#include "game/table/CardUI.h"
#include "game/table/animations/TableAnimation.h"

namespace CardGame {

// An ordinary change: all cards go from where they lay to where they lie now, together. Follows the player's choice of
// speed.
class TableAnimationRealCardsUIStatusChanged : public TableAnimation {
 public:
  // The statuses are in the order of card numbers.
  TableAnimationRealCardsUIStatusChanged(AnimationTag aTag, CardUIStatuses from, float animationDuration)
      : TableAnimation(aTag), m_uiStatusFrom(std::move(from)), m_animationDuration(animationDuration) {}

 protected:
  void Start() override;
  void Stop() override;

 private:
  void OnCardFinished(CardUI& card);

  CardUIStatuses m_uiStatusFrom;
  float m_animationDuration;
  std::size_t m_cardFinishedCount = 0;
  CardUIs m_cardUIs;
};

}  // namespace CardGame

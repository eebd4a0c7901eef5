#pragma once
#include "game/table/CardUI.h"
#include "game/table/animations/TableAnimation.h"

namespace CardGame::Spider {

// The opening deal, card by card as by hand. A card that is open turns over when it has landed.
class TableAnimationDealCards : public TableAnimation {
 public:
  // The duration is that of a flight, and of a turn-over.
  TableAnimationDealCards(AnimationTag aTag, float animationDuration, CardUIStatuses uiStatusFrom)
      : TableAnimation(aTag), m_animationDuration(animationDuration), m_uiStatusFrom(std::move(uiStatusFrom)) {}

 protected:
  void Start() override;
  void Stop() override;

 private:
  void OnCardLanded(CardUI& card);
  void OnCardEnded(CardUI& card);

  float m_animationDuration;
  CardUIStatuses m_uiStatusFrom;
  CardUIs m_cardUIs;  // in order of their flight
  CardUIs m_hiddenCards;
  std::size_t m_endedCount = 0;
};

}  // namespace CardGame::Spider

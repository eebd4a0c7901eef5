#pragma once
#include "game/table/CardUI.h"
#include "game/table/animations/TableAnimation.h"

namespace CardGame {

// An opening deal, card by card as by hand. A card that is open turns over when it has landed.
class TableAnimationDeal : public TableAnimation {
 public:
  // The duration is that of a flight, and of a turn-over.
  TableAnimationDeal(AnimationTag aTag, float animationDuration, float animationDelay, CardUIStatuses uiStatusFrom)
      : TableAnimation(aTag),
        m_animationDuration(animationDuration),
        m_animationDelay(animationDelay),
        m_uiStatusFrom(std::move(uiStatusFrom)) {}

 protected:
  // Those that fly, in order.
  virtual CardUIs TakeCards() = 0;
  void Start() override;
  void Stop() override;

 private:
  void OnCardLanded(CardUI& card);
  void OnCardEnded(CardUI& card);

  const float m_animationDuration;
  const float m_animationDelay;  // between two cards
  CardUIStatuses m_uiStatusFrom;
  CardUIs m_cardUIs;
  std::size_t m_endedCount = 0;
};

}  // namespace CardGame

#pragma once
#include "game/table/CardUI.h"
#include "game/table/animations/TableAnimation.h"

namespace CardGame {

// A change in which some cards set out one after another, and all others together with the last of them.
class TableAnimationDelay : public TableAnimation {
 public:
  TableAnimationDelay(AnimationTag aTag, CardUIs cardUIs, CardUIStatuses uiStatusFrom, float animationDuration = 0.3f,
                      float animationDelay = 0.06f)
      : TableAnimation(aTag),
        m_animationDuration(animationDuration),
        m_animationDelay(animationDelay),
        m_cardUIs(std::move(cardUIs)),
        m_uiStatusFrom(std::move(uiStatusFrom)) {}

 protected:
  void Start() override;
  // The others go on to their places.
  void Stop() override;

 private:
  void OnCardArrived(CardUI& card);

  const float m_animationDuration;
  const float m_animationDelay;  // between two cards
  const CardUIs m_cardUIs;
  const CardUIStatuses m_uiStatusFrom;
  std::size_t m_movingCount = 0;
};

}  // namespace CardGame

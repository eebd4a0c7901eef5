#pragma once
#include "game/table/CardUI.h"
#include "game/table/hints/TableAnimationHint.h"

namespace CardGame {

// Copies of the cards to move, which lie in the hint pile, glide to where the cards could go, and fade.
class TableAnimationHintCard : public TableAnimationHint {
 public:
  // The statuses are in the order of the hint pile.
  TableAnimationHintCard(AnimationTag aTag, int hintStep, CardUIStatuses from, bool tableFadeIn, bool tableFadeOut,
                         float animationDuration)
      : TableAnimationHint(aTag, hintStep, tableFadeIn, tableFadeOut, animationDuration),
        m_uiStatusFrom(std::move(from)) {}

 protected:
  void Start() override;
  void Stop() override;

 private:
  void FadeCards(int);
  void OnCardsFaded();

  CardUIStatuses m_uiStatusFrom;
  int m_callbackTimerId = -1;
};

}  // namespace CardGame

#pragma once
#include "game/table/animations/TableAnimation.h"

namespace CardGame {

// One step of a hint chain: it dims the table at the chain's start, and lights it again at its end.
class TableAnimationHint : public TableAnimation {
 public:
  int GetHintStep() const { return m_hintStep; }

 protected:
  TableAnimationHint(AnimationTag aTag, int hintStep, bool tableFadeIn, bool tableFadeOut, float animationDuration)
      : TableAnimation(aTag),
        m_animationDuration(animationDuration),
        m_hintStep(hintStep),
        m_tableFadeIn(tableFadeIn),
        m_tableFadeOut(tableFadeOut) {}

  // The table lights up again after a time.
  void FadeTable(float lightDelay);
  void Stop() override;

  const float m_animationDuration;

 private:
  void TurnOnLight(int);

  const int m_hintStep;
  const bool m_tableFadeIn;
  const bool m_tableFadeOut;
  int m_lightTimerId = -1;
};

}  // namespace CardGame

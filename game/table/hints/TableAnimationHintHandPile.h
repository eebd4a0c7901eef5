#pragma once
#include "game/table/hints/TableAnimationHint.h"

namespace CardGame {

class BlinkingPile;

// The stock pile to deal next blinks.
class TableAnimationHintHandPile : public TableAnimationHint {
 public:
  TableAnimationHintHandPile(AnimationTag aTag, int hintStep, bool tableFadeIn, bool tableFadeOut,
                             float animationDuration)
      : TableAnimationHint(aTag, hintStep, tableFadeIn, tableFadeOut, animationDuration) {}

 protected:
  void Start() override;
  void Stop() override;

 private:
  void OnBlinked();

  engine::Ref<BlinkingPile> m_pile;
};

}  // namespace CardGame

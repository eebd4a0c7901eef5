#pragma once
#include "game/table/hints/TableAnimationHint.h"

namespace CardGame {
class BlinkingPile;
}

namespace CardGame::Spider {

// The empty piles blink: something could go there.
class TableAnimationHintEmptyPile : public TableAnimationHint {
 public:
  TableAnimationHintEmptyPile(AnimationTag aTag, int hintStep, float animationDuration)
      : TableAnimationHint(aTag, hintStep, true, true, animationDuration) {}

 protected:
  void Start() override;
  void Stop() override;

 private:
  std::vector<engine::Ref<BlinkingPile>> m_piles;
};

}  // namespace CardGame::Spider

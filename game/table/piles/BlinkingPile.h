#pragma once
#include "game/table/piles/PileUI.h"

namespace engine {
class Image;
class Tween;
}  // namespace engine

namespace CardGame {

// A pile that a hint can point out, by a light over it.
class BlinkingPile : public PileUI {
 public:
  // Blinks three times.
  void DoBlinkAnimation(float duration, engine::Callback<> finishedCallback);
  void CancelAnimation();

 private:
  void OnBlinked();

  engine::Ref<engine::Image> m_imagePileLight;
  engine::Ref<engine::Tween> m_animationSeq;
  engine::Callback<> m_blinked;
  FIELDS(m_imagePileLight)
};

}  // namespace CardGame

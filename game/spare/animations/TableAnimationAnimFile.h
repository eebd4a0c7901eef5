#pragma once
#include "engine/motion/Animator.h"
#include "game/table/animations/TableAnimation.h"

namespace CardGame {

// Plays a clip on the table as it stands, once.
class TableAnimationAnimFile : public TableAnimation {
 public:
  TableAnimationAnimFile(AnimationTag aTag, engine::ClipPtr animationClip)
      : TableAnimation(aTag), m_animationClip(std::move(animationClip)) {}

 protected:
  void Start() override;
  void Stop() override;

 private:
  void OnClipEnd(int);

  const engine::ClipPtr m_animationClip;
  int m_timerId = -1;
};

}  // namespace CardGame

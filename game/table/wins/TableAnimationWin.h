#pragma once
#include "engine/motion/Animator.h"
#include "game/table/animations/TableAnimation.h"

namespace CardGame::Spider {

// A win animation that moves the cards by a clip. Cancelled, it reports its end.
class TableAnimationWin : public TableAnimation {
 public:
  // A display is a silent preview.
  TableAnimationWin(std::string aTag, engine::ClipPtr animationClip, bool aDisplay)
      : TableAnimation(std::move(aTag)), bDisplay(aDisplay), m_animationClip(std::move(animationClip)) {}

 protected:
  void Start() override;
  void Stop() override;

 private:
  void OnClipEnd(int);
  void PlaySound(int);

  const bool bDisplay;
  const engine::ClipPtr m_animationClip;
  int m_callbackTimerId = -1;
  int m_soundTimerId = -1;
};

}  // namespace CardGame::Spider

#pragma once
#include "game/table/animations/TableAnimation.h"

namespace CardGame {

// Plays others one after another, under one tag.
class TableAnimationGroup : public TableAnimation {
 public:
  using Members = std::vector<engine::Owned<TableAnimation>>;
  TableAnimationGroup(AnimationTag aTag, Members tableAnimations)
      : TableAnimation(aTag), m_tableAnimations(std::move(tableAnimations)) {}

 protected:
  void Start() override { PlayNext(); }
  void Stop() override;

 private:
  void PlayNext();

  Members m_tableAnimations;
  std::size_t m_nextAnimation = 0;
};

}  // namespace CardGame

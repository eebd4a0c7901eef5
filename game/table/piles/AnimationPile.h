#pragma once
#include "game/table/piles/PileUI.h"

namespace CardGame {

// Holds cards that fly, where they are.
class AnimationPile : public PileUI {
 public:
  void AddCard(const engine::Ref<CardUI>& card) override;
  void ShowArea() override;

  // While they turn in space, near cards lie above far ones; each shows the side that it turns to the player, and is
  // darker where it is turned from the light.
  void SetInSpace(bool inSpace);

 protected:
  void OnFrame() override;

 private:
  void ShowSides();
  void SortByDepth();

  bool m_inSpace = false;
};

}  // namespace CardGame

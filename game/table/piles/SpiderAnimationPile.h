#pragma once
#include "game/table/piles/PileUI.h"

namespace CardGame::Spider {

// Holds cards that fly, where they are.
class SpiderAnimationPile : public PileUI {
 public:
  void AddCard(const engine::Ref<CardUI>& card) override;
  void ShowArea() override;
};

}  // namespace CardGame::Spider

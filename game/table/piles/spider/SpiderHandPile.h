#pragma once
#include "game/table/piles/BlinkingPile.h"

namespace CardGame::Spider {

// A deal of the stock.
class SpiderHandPile : public BlinkingPile {
 public:
  void AddCard(const engine::Ref<CardUI>& card) override {
    BlinkingPile::AddCard(card);
    CoverLowerCards();
  }
};

}  // namespace CardGame::Spider

#pragma once
#include <vector>

#include "game/cards/model/Pile.h"

namespace CardGame::Spider {

// Neighbouring cards of one tableau pile.
struct CardGroup {
  // Piles are walked from the top down: last stays on the first card added, first goes to the lowest.
  void AddCard(CardNode node) {
    first = node;
    if (!last) last = node;
    cardList.push_back(node.Get());
  }

  CardNode first;
  CardNode last;
  std::vector<Card*> cardList;  // from the top down
  int deepCount = 0;
};

}  // namespace CardGame::Spider

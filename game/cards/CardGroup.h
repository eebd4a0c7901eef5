#pragma once
#include <vector>

#include "game/cards/Pile.h"

namespace CardGame::Spider {

// A stretch of cards of one pile, gathered from the top down.
struct CardGroup {
  void AddCard(CardNode cardNode) {
    first = cardNode;
    if (!last) last = cardNode;
    cardNodeList.push_back(cardNode);
    cardList.push_back(cardNode.Get());
  }

  CardNode first;  // the lowest card
  CardNode last;   // the top one
  std::vector<CardNode> cardNodeList;
  std::vector<Card*> cardList;
  int deepCount = 0;
};

}  // namespace CardGame::Spider

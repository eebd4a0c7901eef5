#pragma once
#include "game/cards/model/Pile.h"

namespace CardGame::Spider {

// Whether the upper card goes on the run of the one that it lies on.
inline bool AreConnected(const Card& lower, const Card& upper) {
  return lower.faceUp && upper.faceUp && lower.suit == upper.suit && upper.value + 1 == lower.value;
}

// Calls visit(height of the run's lowest card, number of its cards) for each run of the pile, the top one first.
template <class F>
void ForEachRun(const Pile& pile, F visit) {
  int top = pile.GetCount() - 1;
  while (top >= 0) {
    int low = top;
    while (low > 0 && AreConnected(*pile.GetCardAtIndex(low - 1), *pile.GetCardAtIndex(low))) --low;
    visit(low, top - low + 1);
    top = low - 1;
  }
}

}  // namespace CardGame::Spider

#pragma once
#include "game/klondike/model/SolitaireStep.h"

namespace CardGame::Solitaire {

// Mixes the closed cards and those of the waste. Every pile keeps its number of cards.
class ShuffleSolution {
 public:
  static std::shared_ptr<ShuffleStep> Find(Table& table);
  static bool CanShuffle(const Table& table);
};

}  // namespace CardGame::Solitaire

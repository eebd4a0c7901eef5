#pragma once
#include "game/klondike/model/SolitaireStep.h"

namespace CardGame::Solitaire {

// Takes the next card that a foundation waits for, wherever it lies, and puts it there.
class MagicSolution {
 public:
  static std::shared_ptr<MagicStep> Find(Table& table);
};

}  // namespace CardGame::Solitaire

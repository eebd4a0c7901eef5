#pragma once
#include <span>

#include "game/klondike/moves/ComSolutions.h"

namespace CardGame::Solitaire {

// Everything that the game sees to do, the best first. A draw or turning the waste over comes last.
class HintSolution {
 public:
  static ComSteps Find(Table& table, GameMode gameMode, ComSolution::FindOrder order = ComSolution::FindOrder::L2R);
  // What these searches find, one after the other.
  static ComSteps Find(Table& table, std::span<const ComSolution* const> searches, ComSolution::FindOrder order);
  // Whether the game is stuck when this is all there is to do: nothing, or the whole stock was drawn and nothing else
  // came up. Who asks after every step keeps the number of cards drawn since there was something else, at first 0.
  static bool IsStuck(const Table& table, const ComSteps& steps, int& drawnCards);
  // How many cards a Draw step turns over.
  static int CountDrawn(const ComStep& draw);
};

}  // namespace CardGame::Solitaire

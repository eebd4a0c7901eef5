#pragma once
#include "game/klondike/model/SolitaireStep.h"

namespace CardGame::Solitaire {

// What a tap does.
class UserAutomaticSolution {
 public:
  // None when the tap means nothing. With nowhere to go, a NoSolution step that names the card.
  static std::shared_ptr<UserStep> Find(Card* card, Table& table, GameMode gameMode);
  // On the empty stock.
  static std::shared_ptr<UserStep> Find(const Pile* pile, Table& table);
};

// What a drag can do.
class UserManualSolution {
 public:
  static bool CanBeOperatedManually(const Card* card);
  // A step for every place where the card may be dropped.
  static UserSteps Find(Card* card, Table& table);
};

}  // namespace CardGame::Solitaire

#pragma once
#include "game/klondike/model/SolitaireStep.h"

namespace CardGame::Solitaire {

// Searches a table for one kind of move. Nothing is applied.
class ComSolution {
 public:
  // Which tableau and foundation piles are looked at first.
  enum class FindOrder { L2R, R2L };
  friend ENUM_NAMES(FindOrder, L2R, R2L)

  virtual ~ComSolution() = default;
  virtual ComSteps Find(Table& table, FindOrder order) const = 0;
};

// A top card onto its foundation.
class ComSolutionTableauToFoundation : public ComSolution {
 public:
  ComSteps Find(Table& table, FindOrder order) const override;
};

class ComSolutionWasteToFoundation : public ComSolution {
 public:
  ComSteps Find(Table& table, FindOrder order) const override;
};

// All open cards of a pile onto another pile.
class ComSolutionTableauSwapSingle : public ComSolution {
 public:
  ComSteps Find(Table& table, FindOrder order) const override;
};

class ComSolutionWasteToTableau : public ComSolution {
 public:
  ComSteps Find(Table& table, FindOrder order) const override;
};

// Some open cards onto another pile, so that the one below them can go to its foundation.
class ComSolutionTableauSwapComplex : public ComSolution {
 public:
  ComSteps Find(Table& table, FindOrder order) const override;
};

// A card comes back from its foundation, takes the waste's top card, and that takes all open cards of a pile.
class ComSolutionFoundationBackflow : public ComSolution {
 public:
  ComSteps Find(Table& table, FindOrder order) const override;
};

// Draws from the stock, or turns the waste over when the stock is empty.
class ComSolutionDraw : public ComSolution {
 public:
  explicit ComSolutionDraw(GameMode gameMode) : m_gameMode(gameMode) {}
  ComSteps Find(Table& table, FindOrder order) const override;

 private:
  const GameMode m_gameMode;
};

}  // namespace CardGame::Solitaire

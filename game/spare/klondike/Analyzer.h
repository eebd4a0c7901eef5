#pragma once
#include "game/klondike/moves/ComSolutions.h"

namespace CardGame::Solitaire {

// Plays a table to its end without looking ahead, always the first step that it sees. Whoever needs the table
// afterwards gives it a copy.
class Analyzer {
 public:
  virtual ~Analyzer() = default;
  // How many steps it took; 0 when the play got stuck, or took too many.
  virtual int Analyze(Table& table, GameMode gameMode) = 0;
};

// Stays with the tableau as long as something moves there, and with the stock until it has been through it.
class AnalyzerEasy : public Analyzer {
 public:
  int Analyze(Table& table, GameMode gameMode) override;
};

// Does what the hints say.
class AnalyzerHard : public Analyzer {
 public:
  explicit AnalyzerHard(ComSolution::FindOrder order) : finderOrder(order) {}
  int Analyze(Table& table, GameMode gameMode) override;
  // How many of the steps a player wouldn't see at once.
  int GetHardSteps() const { return m_hardSteps; }

  ComSolution::FindOrder finderOrder;

 private:
  int m_hardSteps = 0;
};

}  // namespace CardGame::Solitaire

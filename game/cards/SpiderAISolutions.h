#pragma once
#include <deque>
#include <string>
#include <vector>

#include "game/cards/SpiderSolutions.h"

namespace CardGame::Spider {

struct AIPlayerDefine;
class SolutionDefine;

// The solver: it judges tables, ranks hints and looks ahead. It tries steps on the live table and takes them back
// before it returns.
class SpiderAISolutions : public SpiderSolutions {
 public:
  SpiderAISolutions();  // plays by the game's definitions
  explicit SpiderAISolutions(const SolutionDefine& define) : m_define(define) {}

  // What the player is told to do next, the best first. bHandLimit: the level has no deals.
  UserSteps HintMoves_D(Table& table, bool bHandLimit);
  // The moves within a suit that make the table better, the best first.
  UserSteps GetHintSteps_D(Table& table);
  // The higher, the better for the player.
  int CalcTableScore(Table& table, const AIPlayerDefine& define);

  // The look-ahead's choice.
  std::shared_ptr<UserStep> DoOneStep(Table& table) override;
  // The round took back a step.
  void OnUndo();

 private:
  const SolutionDefine& m_define;
  std::deque<std::string> m_moveRecords;  // the tables that its last moves led to, the newest last
};

}  // namespace CardGame::Spider

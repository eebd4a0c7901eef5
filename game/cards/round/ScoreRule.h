#pragma once
#include "game/cards/GameTypes.h"

namespace CardGame::Spider {

// What a step and a won game earn.
class ScoreRule {
 public:
  // The flags of a step's scoreHints; their numbers are stored.
  enum OperationType {
    TableauUncover = 1,
    TableauToFoundation = 2,
    Hint = 4,
    UseMagic = 8,
    TableauUncover_OnCollect = 16
  };
  struct OperationScores {
    int tableauUncover = 0;
    int tableauToFoundation = 0;
    int hint = 0;
    int useMagic = 0;
    int tableauUncoverOnCollect = 0;
  };

  static const ScoreRule StandardSingleSuit;
  static const ScoreRule StandardComplexSuit;
  static const ScoreRule& Of(GameMode mode) {
    return mode == GameMode::OneSuit ? StandardSingleSuit : StandardComplexSuit;
  }

  constexpr ScoreRule(OperationScores operationScores, int aStartedScore)
      : startedScore(aStartedScore), m_operationScores(operationScores) {}

  int GetOperationScore(OperationType operationType) const { return GetMultipleOperationsScore(operationType); }
  // The sum for all flags that are set.
  int GetMultipleOperationsScore(int operations) const;
  // For a won game, by its whole seconds.
  int GetTimeBonus(int usedTime) const;

  const int startedScore;
  // Neither changes a score: an undone step gives back what it earned, also below 0.
  const int undoScore = 0;
  const bool allowNegative = false;

 private:
  const OperationScores m_operationScores;
};

}  // namespace CardGame::Spider

#pragma once
#include "game/cards/GameTypes.h"
#include "game/cards/round/PointRule.h"

namespace CardGame::Spider {

// What a step and a won game earn.
class ScoreRule : public PointRule {
 public:
  // The flags of a step's scoreHints; their numbers are stored.
  enum OperationType {
    TableauUncover = 1,
    TableauToFoundation = 2,
    Hint = 4,
    UseMagic = 8,
    TableauUncover_OnCollect = 16
  };

  static const ScoreRule StandardSingleSuit;
  static const ScoreRule StandardComplexSuit;
  static const ScoreRule& Of(GameMode mode) {
    return mode == GameMode::OneSuit ? StandardSingleSuit : StandardComplexSuit;
  }

  using PointRule::PointRule;
  int GetOperationScore(OperationType operationType) const { return GetMultipleOperationsScore(operationType); }
};

}  // namespace CardGame::Spider

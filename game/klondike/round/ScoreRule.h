#pragma once
#include "game/cards/round/PointRule.h"
#include "game/klondike/GameTypes.h"

namespace CardGame::Solitaire {

// What a step and a won game earn.
class ScoreRule : public PointRule {
 public:
  // The flags of a step's scoreHints; their numbers are stored.
  enum OperationType {
    WasteToFoundation = 1,
    WasteToTableau = 2,
    WasteToHand = 4,
    TableauToFoundation = 8,
    TableauUncover = 16,
    FoundationToTableau = 32,
    UseMagic = 64,
    UseShuffle = 128
  };

  static const ScoreRule Standard1Card;
  static const ScoreRule Standard3Cards;
  static const ScoreRule& Of(GameMode mode) { return mode == GameMode::Draw3Cards ? Standard3Cards : Standard1Card; }

  using PointRule::PointRule;
  int GetOperationScore(OperationType operationType) const { return GetMultipleOperationsScore(operationType); }
};

}  // namespace CardGame::Solitaire

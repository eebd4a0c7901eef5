#include "game/cards/round/ScoreRule.h"

#include <algorithm>

namespace CardGame::Spider {

static constexpr ScoreRule::OperationScores kScores = {
    .tableauUncover = 10, .tableauToFoundation = 120, .tableauUncoverOnCollect = 10};

constinit const ScoreRule ScoreRule::StandardSingleSuit(kScores, 0);
constinit const ScoreRule ScoreRule::StandardComplexSuit(kScores, 0);

int ScoreRule::GetMultipleOperationsScore(int operations) const {
  int score = 0;
  if (operations & TableauUncover) score += m_operationScores.tableauUncover;
  if (operations & TableauToFoundation) score += m_operationScores.tableauToFoundation;
  if (operations & Hint) score += m_operationScores.hint;
  if (operations & UseMagic) score += m_operationScores.useMagic;
  if (operations & TableauUncover_OnCollect) score += m_operationScores.tableauUncoverOnCollect;
  return score;
}

int ScoreRule::GetTimeBonus(int usedTime) const { return 2000000 / std::max(usedTime, 25); }

}  // namespace CardGame::Spider

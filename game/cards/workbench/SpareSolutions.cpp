// Moves, hints and figures of the solver that the game doesn't ask for.
#include "game/cards/model/SpiderOperation.h"
#include "game/cards/model/Table.h"
#include "game/cards/round/ScoreRule.h"
#include "game/cards/solver/SolutionDefine.h"
#include "game/cards/solver/SpiderAISolutions.h"
#include "game/framework/logs/DebugUtil.h"

namespace CardGame::Spider {

// --- Moves

static std::shared_ptr<UserStep> FindMoveToEmpty(Table& table, bool flips) {
  for (auto& step : SpiderSolutions::GetMoveToEmptySteps(table)) {
    if ((step->scoreHints == ScoreRule::TableauUncover) == flips) return std::move(step);
  }
  return nullptr;
}

std::shared_ptr<UserStep> SpiderSolutions::MoveAndFlip(Table& table) { return FindMoveToEmpty(table, true); }
std::shared_ptr<UserStep> SpiderSolutions::MoveAndActive(Table& table) { return FindMoveToEmpty(table, false); }

std::shared_ptr<UserStep> SpiderSolutions::MoveToEmpty(Table& table) {
  if (auto step = MoveAndFlip(table)) return step;
  if (auto step = MoveAndActive(table)) return step;
  DebugUtil::Warning("MoveToEmpty step = null");
  return nullptr;
}

UserSteps SpiderSolutions::HintMoves(Table& table) {
  UserSteps steps = GetHintMatchPiles(table, false);
  if (!steps.empty()) return steps;
  const bool canDeal = table.GetHandPileCount() > 0;
  if (table.GetEmptyPile()) {
    const bool isBlocked = table.GetUnactiveCardCount() > 0;
    steps.push_back(std::make_shared<UserStep>(isBlocked ? UserSolutionType::EmptyPile : UserSolutionType::Draw));
  } else if (canDeal) {
    steps.push_back(std::make_shared<UserStep>(UserSolutionType::Draw));
  }
  return steps;
}

std::vector<Card*> SpiderSolutions::GetCards(const Table& table, bool faceUp) {
  std::vector<Card*> list;
  const auto add = [&](const auto& piles) {
    for (const Pile& pile : piles) {
      std::copy_if(pile.cards.begin(), pile.cards.end(), std::back_inserter(list),
                   [faceUp](const Card* card) { return card->faceUp == faceUp; });
    }
  };
  add(table.tableau.piles);
  add(table.hand.piles);
  return list;
}

std::shared_ptr<UserStep> SpiderAISolutions::OnUseFlipLight(Table& table) {
  auto group = std::make_shared<OperationGroup>();
  for (const Pile& pile : table.tableau.piles) {
    bool inRun = true;
    for (CardNode node = CardNode::Top(pile); node; node = node.Below()) {
      const CardNode above = node.Above();
      inRun = inRun && (!above || (above->suit == node->suit && above->value + 1 == node->value));
      if (!node->faceUp) group->Add<OperationFlip>(node.Get());
      if (!node->faceUp && inRun) group->Add<OperationActive>(node.Get());
    }
  }
  auto step = std::make_shared<UserStep>(UserSolutionType::Light);
  step->operations.push_back(std::move(group));
  return step;
}

// --- Figures

int SpiderAISolutions::CalcTableScoreMagic(Table& table) const { return CalcTableScore(table, m_define.magicPlayer); }

int SpiderAISolutions::GetScoreRatio(int current, int total) {
  return total == 0 ? 0 : static_cast<int>(100LL * current / total);
}

int SpiderAISolutions::GetCurOptionCount(Table& table) const {
  AIPlayerDefine define = m_define.GetCurPlayerDefine();
  define.nMove = 0;
  return static_cast<int>(GetPredictSolutionList(table, define).size());
}

SolutionData SpiderAISolutions::GetDrawSolutionData(Table& table, const AIPlayerDefine& define) {
  SolutionData data;
  data.step = Draw(table);
  data.nMove = 1;
  if (!data.step) return data;
  data.step->Apply();
  data.score = CalcTableScore(table, define);
  data.sid = table.GenSid();
  data.step->Revert();
  return data;
}

UserSteps SpiderAISolutions::FilterBetterMove(Table& table, const UserSteps& stepList) const {
  const int current = CalcTableScore(table, m_define.hintPlayer);
  UserSteps better;
  std::copy_if(stepList.begin(), stepList.end(), std::back_inserter(better), [&](const auto& step) {
    step->Apply();
    const int score = CalcTableScore(table, m_define.hintPlayer);
    step->Revert();
    return score > current;
  });
  return better;
}

}  // namespace CardGame::Spider

#include "game/cards/workbench/ComSolutions.h"

#include "game/cards/model/SpiderOperation.h"
#include "game/cards/round/ScoreRule.h"
#include "game/cards/solver/SpiderSolutions.h"
#include "game/cards/workbench/SolutionTree.h"

namespace CardGame::Spider {

// A won game takes some two hundred steps; one that goes on has begun to move in circles.
static constexpr int kMaxSteps = 1000;
static constexpr int kMaxSpecialSteps = 150;

int ComSolutions::Play(Manner manner) {
  const bool special = manner == Manner::Special;
  while (special) {
    auto deal = SpiderSolutions::Draw(m_table);
    if (!deal) break;
    Do(std::move(deal));
  }
  for (int i = 0; i < (special ? kMaxSpecialSteps : kMaxSteps) && !IsWon(); ++i) {
    auto step = Choose(manner);
    if (!step) break;
    Do(std::move(step));
  }
  return IsWon() ? static_cast<int>(m_userSteps.size()) : 0;
}

std::shared_ptr<UserStep> ComSolutions::Choose(Manner manner) {
  const UserSteps hints = SpiderSolutions::GetHintMatchPiles(m_table, false);
  if (!hints.empty() && !GoesBack(*hints.front(), manner)) return m_lastStep = hints.front();
  m_lastStep = nullptr;
  if (hints.size() > 1 && manner != Manner::Standard) {
    // A whole pile that could follow onto the place the first hint leads to.
    const Card* bottom = GetMoveOperation(*hints[1])->from->cards.front();
    const Card* top = GetMoveOperation(*hints[0])->to->GetTopCard();
    if (bottom->canTouch && bottom->suit == top->suit && bottom->value + 1 == top->value) return hints[1];
  }
  if (hints.empty() && manner == Manner::Special) return nullptr;
  const UserSteps toEmpty = SpiderSolutions::GetMoveToEmptySteps(m_table);
  if (!toEmpty.empty()) return m_lastStep = toEmpty.front();
  return manner == Manner::Special ? nullptr : SpiderSolutions::Draw(m_table);
}

bool ComSolutions::GoesBack(const UserStep& hint, Manner manner) const {
  if (!m_lastStep) return false;
  const OperationPileTrans* last = GetMoveOperation(*m_lastStep);
  const OperationPileTrans* next = GetMoveOperation(hint);
  return next->from == last->to && (next->moveLength == last->moveLength || manner == Manner::Standard);
}

void ComSolutions::Do(std::shared_ptr<UserStep> step) {
  step->Apply();
  CheckCollect(m_table, *step);
  m_userSteps.push_back(std::move(step));
}

void ComSolutions::CheckCollect(Table& table, UserStep& step) {
  for (const Pile& pile : table.tableau.piles) {
    const auto run = SpiderSolutions::CheckCollectCards(pile);
    if (run.empty()) continue;
    Pile& target = table.collection.piles[static_cast<std::size_t>(table.GetCollectedPileCount())];
    step.operations.push_back(SpiderSolutions::CollectCards(target, run));
    step.operations.back()->Apply();
    step.solutionType = UserSolutionType::Collect;
    step.scoreHints = ScoreRule::TableauToFoundation;
  }
}

}  // namespace CardGame::Spider

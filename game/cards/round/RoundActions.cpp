// What the player does to a round. While the wand's cards are in the air the table isn't whole, and nothing else is
// done.
#include "game/cards/RoundHost.h"
#include "game/cards/model/SpiderOperation.h"
#include "game/cards/round/Round.h"
#include "game/cards/round/ScoreRule.h"
#include "game/cards/solver/SpiderAISolutions.h"
#include "game/framework/logs/DebugUtil.h"

namespace CardGame::Spider {

using Const::CardCommon::kValues;

void Round::DoOneStep(SpiderStep& step, bool forward) {
  m_scores += m_scoreRule->Play(step, forward);
  m_isDirty = true;
  ++m_moves;
  m_isPreparing = false;
}

void Round::Play(const std::shared_ptr<UserStep>& step) {
  DoOneStep(*step, true);
  m_userSteps.push_back(step);
  RefreshStatus();
  Save();
}

// --- Moves

bool Round::CanMoveEvent() const {
  if (m_status == Status::Autocompleting || !m_table->IsAtRest()) return false;
  if (!RoundHost::S().IsEventsMode()) return true;
  if (m_status == Status::Failed) {
    return m_eLimitType != ERoundLimitType::TimeLimit && m_eLimitType != ERoundLimitType::MoveLimit;
  }
  return m_status != Status::Win;
}

// None for a card that lies elsewhere, or that the wand has just taken.
static CardNode FindOnTableau(const Card* card) {
  const CardNode node = CardNode::Of(card);
  return node && SpiderRegion::TypeOf(*node.pile) == SpiderRegion::Type::Tableau ? node : CardNode();
}

std::shared_ptr<UserStep> Round::OnCardClick(Card* card) {
  if (m_status == Status::Standby || !CanMoveEvent()) return nullptr;
  const CardNode node = FindOnTableau(card);
  if (!node || !node->faceUp || !node->canTouch) return nullptr;
  auto step = SpiderSolutions::GetClickCardMatchPiles(*m_table, node);
  if (step->solutionType == UserSolutionType::NoSolution) {
    RefreshStatus();
  } else {
    Play(step);
  }
  return step;
}

UserSteps Round::OnDrag(Card* card) {
  const CardNode node = CanMoveEvent() ? FindOnTableau(card) : CardNode();
  return node ? SpiderSolutions::GetDragMatchPiles(*m_table, node) : UserSteps();
}

void Round::OnDragEnd(const std::shared_ptr<UserStep>& step) {
  if (step && CanMoveEvent()) Play(step);
}

std::shared_ptr<UserStep> Round::OnPileClick() {
  if (m_status == Status::Standby || m_status == Status::Win || !CanMoveEvent()) return nullptr;
  auto step = SpiderSolutions::Draw(*m_table);
  if (!step) return nullptr;
  StatisticGameInfo(false);
  --m_leftHandCount;
  Play(step);
  return step;
}

bool Round::CanUndo() const {
  return !m_userSteps.empty() && m_status != Status::Standby && m_status != Status::Autocompleting &&
         m_status != Status::Win && m_table->IsAtRest();
}

bool Round::CanUndo_RefreshUndoIcon() const {
  return !m_userSteps.empty() && m_status != Status::Autocompleting && m_status != Status::Win;
}

bool Round::Undo() {
  if (!CanUndo()) return false;
  const auto step = std::move(m_userSteps.back());
  m_userSteps.pop_back();
  DoOneStep(*step, false);
  m_status = Status::Playing;
  RefreshStatus(true);
  m_collectPileCount = GetCollectionPileCount();
  m_solutions->OnUndo();
  Save();
  return true;
}

// --- Complete runs

std::shared_ptr<UserStep> Round::CheckCollect() {
  if (m_userSteps.empty() || m_status == Status::Win) return nullptr;
  const auto last = std::dynamic_pointer_cast<UserStep>(m_userSteps.back());
  if (!last) return nullptr;
  const UserSolutionType type = last->solutionType;
  const bool isMove = type == UserSolutionType::MoveCards;
  if (!isMove && type != UserSolutionType::Draw && type != UserSolutionType::Magic) return nullptr;

  // A move completes one run at most, but a game may have been saved just before it collected another.
  auto collected = std::make_shared<UserStep>();
  for (Pile& pile : m_table->tableau.piles) {
    if (auto operation = CollectCards(pile, *last)) collected->operations.push_back(std::move(operation));
  }
  const bool isNothing = collected->operations.empty();
  if (isNothing && isMove) return nullptr;
  if (m_status != Status::Win && !m_roundLimit && !HasHint()) {
    SetStatus(Status::Failed);
    AddDieTimes();
  }
  if (isNothing) return nullptr;
  Save();
  return collected;
}

static int GetFlipCardCount(const Operations& operations) {
  int flips = 0;
  for (const auto& operation : operations) {
    if (dynamic_cast<const OperationFlip*>(operation.get())) ++flips;
    if (const auto* group = dynamic_cast<const OperationGroup*>(operation.get()))
      flips += GetFlipCardCount(group->operations);
  }
  return flips;
}

Pile* Round::GetFreeCollectionPile() const {
  for (Pile& pile : m_table->collection.piles) {
    if (pile.IsEmpty()) return &pile;
  }
  return nullptr;
}

std::shared_ptr<Operation> Round::CollectCards(Pile& pile, UserStep& step) {
  const auto run = SpiderSolutions::CheckCollectCards(pile);
  Pile* target = GetFreeCollectionPile();
  if (run.empty() || !target) return nullptr;
  auto operation = SpiderSolutions::CollectCards(*target, run);
  operation->Apply();
  step.operations.push_back(operation);
  step.solutionType = UserSolutionType::Collect;

  // The step is worth what it is now, however many runs it completed.
  m_scores -= m_scoreRule->GetMultipleOperationsScore(step.scoreHints);
  step.scoreHints = ScoreRule::TableauToFoundation;
  const int flips = GetFlipCardCount(step.operations);
  if (flips == 1 || flips == 2) step.scoreHints |= ScoreRule::TableauUncover;
  if (flips == 2) step.scoreHints |= ScoreRule::TableauUncover_OnCollect;
  if (flips != 1 && flips != 2) DebugUtil::Warning("CollectCards filpCount = " + std::to_string(flips));
  m_scores += m_scoreRule->GetMultipleOperationsScore(step.scoreHints);

  if (target == &m_table->collection.piles.back()) {
    m_status = Status::Win;
    m_scores += m_scoreRule->GetTimeBonus(GetTimePassed());
  }
  CheckEventComplete(ERoundGoalType::CollectPile, true);
  m_collectPileCount = GetCollectionPileCount();
  return operation;
}

// --- The game that finishes by itself

bool Round::AutoComplete() {
  if (m_status != Status::Autocompletable || !m_table->IsAtRest()) return false;
  m_status = Status::Autocompleting;
  m_autoSteps = 0;
  return true;
}

bool Round::DoAutoCompleteStep() {
  if (m_status != Status::Autocompleting) return false;
  // Each step joins two runs, so there can't be more than cards. On a damaged table it could go on for ever, or end too
  // early; then the player goes on.
  if (!IsAllOpen() || ++m_autoSteps > Const::Spider::kCards) {
    m_status = Status::Playing;
    return false;
  }
  const UserSteps hints = SpiderSolutions::GetHintMatchPiles(*m_table, true);
  Play(hints.empty() ? std::make_shared<UserStep>() : hints.front());
  return true;
}

std::shared_ptr<UserStep> Round::PlayOneStep() {
  if (!RoundHost::S().IsTesting() || !CanMoveEvent()) return nullptr;
  const UserSteps hints = HintMoves();
  auto step = hints.empty() || hints.front()->solutionType == UserSolutionType::EmptyPile
                  ? m_solutions->DoOneStep(*m_table)
                  : hints.front();
  if (!step) {
    DebugUtil::Warning("UserSolutionType.EmptyPile step == null");
    return nullptr;
  }
  Play(step);
  return step;
}

// --- The magic wand

Card* Round::CanMagic() {
  if (!m_table->IsAtRest()) return nullptr;
  m_oldSnapshot = m_table->Serialize();
  const auto step = m_solutions->OnUseMagic(*m_table);
  if (!step) {
    SetMagicPending(false);  // or the game would never be saved again
    return nullptr;
  }
  m_isCurDie = false;
  // Saves the table as it is now: a game that ends here will use the wand again.
  SetMagicPending(true);
  DoOneStep(*step, true);
  m_userSteps.push_back(step);
  const auto& group = static_cast<const OperationGroup&>(*step->operations.front());
  return static_cast<const OperationMagicAnimation&>(*group.operations.front()).card;
}

std::shared_ptr<UserStep> Round::UseMagicTest() {
  const auto step = m_userSteps.empty() ? nullptr : std::dynamic_pointer_cast<UserStep>(m_userSteps.back());
  Pile& flying = m_table->animationArea.pile;
  Pile* target = GetFreeCollectionPile();
  if (!step || step->solutionType != UserSolutionType::Magic || flying.GetCount() != kValues || !target) return nullptr;

  // The ace goes first, so that the king lies on top.
  const auto collection = std::make_shared<OperationGroup>();
  for (int position = kValues - 1; position >= 0; --position) {
    collection->Add<OperationPileTrans>(&flying, target, 1, position, kValues - 1 - position);
  }
  const auto append = [&](const std::shared_ptr<OperationGroup>& group) {
    if (group->operations.empty()) return;
    group->Apply();
    step->operations.push_back(group);
  };
  append(collection);
  for (const Pile& pile : m_table->tableau.piles) append(SpiderSolutions::RepairPile(pile));
  step->scoreHints = ScoreRule::TableauToFoundation;
  m_scores += m_scoreRule->GetOperationScore(ScoreRule::TableauToFoundation);
  m_status = Status::Playing;
  RefreshStatus();
  if (m_status == Status::Win) m_scores += m_scoreRule->GetTimeBonus(GetTimePassed());
  CheckEventComplete(ERoundGoalType::CollectPile, true);
  return step;
}

// --- The end

void Round::Victory() {
  m_bEventCompletedMove = false;
  m_status = Status::Win;
  int next = m_table->GetCollectedPileCount();
  if (next == Const::Spider::kCollectionPiles) return;

  std::vector<Card*> loose;
  const auto take = [&](auto& piles) {
    for (Pile& pile : piles) {
      loose.insert(loose.end(), pile.cards.begin(), pile.cards.end());
      pile.ClearCards();
    }
  };
  take(m_table->tableau.piles);
  take(m_table->hand.piles);

  std::vector<Card::Suit> suits;
  for (const Card* card : loose) {
    if (std::find(suits.begin(), suits.end(), card->suit) == suits.end()) suits.push_back(card->suit);
  }
  for (const Card::Suit suit : suits) {
    std::vector<Card*> sorted;
    for (int value = Card::VA; value <= Card::VK; ++value) {
      std::copy_if(loose.begin(), loose.end(), std::back_inserter(sorted),
                   [&](const Card* card) { return card->suit == suit && card->value == value; });
    }
    const std::size_t runs = sorted.size() / kValues;
    for (std::size_t run = 0; run < runs && next < Const::Spider::kCollectionPiles; ++run, ++next) {
      Pile& pile = m_table->collection.piles[next];
      for (std::size_t value = 0; value < kValues; ++value) {
        Card* card = sorted[run + value * runs];
        card->faceUp = card->canTouch = true;
        card->pile = &pile;
        pile.AddCard(card);
      }
    }
  }
  Save();
}

template <class T>
static void Show(Table& table) {
  WinAnimationStep step;
  step.operations.push_back(std::make_shared<T>(table));
  step.Apply();
}

bool Round::ShowWinAnimation() {
  if (m_status != Status::Win) return false;
  Show<OperationShowWinAnimation>(*m_table);
  return true;
}

bool Round::EndWinAnimation() {
  if (m_status != Status::Win) return false;
  Show<OperationEndWinAnimation>(*m_table);
  return true;
}

}  // namespace CardGame::Spider

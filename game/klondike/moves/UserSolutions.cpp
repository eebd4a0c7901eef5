#include "game/klondike/moves/UserSolutions.h"

#include "game/klondike/moves/Moves.h"
#include "game/klondike/round/ScoreRule.h"

namespace CardGame::Solitaire {

using Region = SolitaireRegion::Type;

static bool IsTop(const Card& card) { return card.pile->GetTopCard() == &card; }

static std::shared_ptr<UserStep> Move(UserSolutionType type, const Card& card, Pile& to, int scoreHints = 0) {
  auto step = std::make_shared<UserStep>(type);
  step->scoreHints = scoreHints;
  AddMove(*step, *card.pile, card.pile->GetIndexOf(&card), to);
  return step;
}

namespace {
// What a card is worth on a foundation and on another pile, and what its step is called.
struct Kinds {
  UserSolutionType toFoundation, toTableau;
  int foundationScore, tableauScore;
};
}  // namespace

static constexpr Kinds kFromWaste = {UserSolutionType::WasteToFoundation, UserSolutionType::WasteToTableau,
                                     ScoreRule::WasteToFoundation, ScoreRule::WasteToTableau};
static constexpr Kinds kFromTableau = {UserSolutionType::TableauToFoundation, UserSolutionType::TableauSwap,
                                       ScoreRule::TableauToFoundation, 0};
static constexpr Kinds kFromFoundation = {UserSolutionType::NoSolution, UserSolutionType::FoundationToTableau, 0,
                                          ScoreRule::FoundationToTableau};

static const Kinds& KindsOf(const Card& card) {
  const Region region = SolitaireRegion::TypeOf(*card.pile);
  return region == Region::Waste ? kFromWaste : region == Region::Tableau ? kFromTableau : kFromFoundation;
}

// A card that already lies on a foundation doesn't go to another.
static bool CanGoToFoundation(const Card& card) {
  return IsTop(card) && SolitaireRegion::TypeOf(*card.pile) != Region::Foundation;
}

std::shared_ptr<UserStep> UserAutomaticSolution::Find(Card* card, Table& table, GameMode gameMode) {
  if (!card || !card->pile) return nullptr;
  if (SolitaireRegion::TypeOf(*card->pile) == Region::Hand) {
    if (!IsTop(*card)) return nullptr;
    auto step = std::make_shared<UserStep>(UserSolutionType::Draw);
    AddDraw(*step, table, gameMode);
    return step;
  }
  if (!UserManualSolution::CanBeOperatedManually(card)) return nullptr;
  const Kinds& kinds = KindsOf(*card);
  if (Pile* target = CanGoToFoundation(*card) ? GetFoundationTarget(table, *card) : nullptr) {
    return Move(kinds.toFoundation, *card, *target, kinds.foundationScore);
  }
  const Piles targets = GetUsualTargets(table, *card);
  if (!targets.empty()) return Move(kinds.toTableau, *card, *targets.front(), kinds.tableauScore);
  auto step = std::make_shared<UserStep>(UserSolutionType::NoSolution);
  step->operations.push_back(std::make_shared<OperationError>(card));
  return step;
}

std::shared_ptr<UserStep> UserAutomaticSolution::Find(const Pile* pile, Table& table) {
  if (pile != &table.hand.pile || !pile->IsEmpty() || table.waste.pile.IsEmpty()) return nullptr;
  auto step = std::make_shared<UserStep>(UserSolutionType::WasteToHand);
  AddWasteToHand(*step, table);
  return step;
}

bool UserManualSolution::CanBeOperatedManually(const Card* card) {
  if (!card || !card->pile) return false;
  switch (SolitaireRegion::TypeOf(*card->pile)) {
    case Region::Tableau:
      return card->faceUp;
    case Region::Waste:
    case Region::Foundation:
      return IsTop(*card);
    default:
      return false;
  }
}

UserSteps UserManualSolution::Find(Card* card, Table& table) {
  UserSteps steps;
  if (!CanBeOperatedManually(card)) return steps;
  const Kinds& kinds = KindsOf(*card);
  if (CanGoToFoundation(*card)) {
    for (Pile* target : GetFoundationTargets(table, *card)) {
      steps.push_back(Move(kinds.toFoundation, *card, *target, kinds.foundationScore));
    }
  }
  for (Pile* target : GetTableauTargets(table, *card)) {
    steps.push_back(Move(kinds.toTableau, *card, *target, kinds.tableauScore));
  }
  return steps;
}

}  // namespace CardGame::Solitaire

#include "game/cards/solver/SpiderSolutions.h"

#include "game/cards/model/SpiderOperation.h"
#include "game/cards/model/Table.h"
#include "game/cards/round/ScoreRule.h"
#include "game/framework/containers/Sort.h"

namespace CardGame::Spider {

using Const::CardCommon::kValues;

namespace {

// Added up to the priority of a place.
enum MatchPriority { DifferentSuit = 10, ActiveCard = 100, FlipCard = 1000, SameSuit = 10000, CanCollect = 100000 };

// A place where a card, with all that lies on it, could go. The higher the priority, the better.
struct MatchPileInfo {
  CardNode card;
  Pile* pile;
  int priority;
};

}  // namespace

using MatchPiles = std::vector<MatchPileInfo>;

// The touchable cards that lie under this one without a gap.
static int CountTouchableBelow(CardNode node) {
  int count = 0;
  for (CardNode below = node.Below(); below && below->canTouch; below = below.Below()) ++count;
  return count;
}

// The lowest touchable card of a pile: the run that can be moved starts with it.
static CardNode GetBase(const Pile& pile) {
  CardNode node = CardNode::Bottom(pile);
  while (node && !node->canTouch) node = node.Above();
  return node;
}

// Calls visit(pile, touchable cards under its top one) for each pile whose top card takes this one, unless those are
// fewer than asked for.
template <class F>
static void ForEachTarget(Table& table, CardNode node, bool sameSuit, int minimumRun, F visit) {
  const Card& card = *node.Get();
  for (Pile& pile : table.tableau.piles) {
    const Card* top = pile.GetTopCard();
    if (!top || top->value != card.value + 1 || (top->suit == card.suit) != sameSuit || &pile == node.pile) continue;
    if (const int run = CountTouchableBelow(CardNode::Top(pile)); run >= minimumRun) visit(pile, run);
  }
}

static void SortMatches(MatchPiles& matches) {
  Sort(matches, [](const MatchPileInfo& a, const MatchPileInfo& b) { return a.priority > b.priority; });
}

// The best first. Within the suit that is the longest run; on another suit the shortest, since the card blocks it.
static MatchPiles GetTargets(Table& table, CardNode node, bool sameSuit, int minimumRun = 0) {
  MatchPiles matches;
  ForEachTarget(table, node, sameSuit, minimumRun, [&](Pile& pile, int run) {
    matches.push_back({node, &pile, sameSuit ? SameSuit + run : DifferentSuit - run});
  });
  SortMatches(matches);
  return matches;
}

// What it is worth to take the card off the one below it.
static int GetUncoverPriority(CardNode node) {
  const CardNode below = node.Below();
  if (!below || below->canTouch) return 0;
  return below->faceUp ? ActiveCard : FlipCard;
}

// What happens to the card that comes to lie on top, and to the run that it belongs to. Tells whether it was turned up.
static bool Uncover(OperationGroup& group, CardNode node) {
  if (!node || node->canTouch) return false;
  const bool flip = !node->faceUp;
  if (flip) group.Add<OperationFlip>(node.Get());
  group.Add<OperationActive>(node.Get());
  if (flip) return true;
  for (CardNode below = node.Below();
       below && below->faceUp && below->suit == node->suit && below->value == node->value + 1;
       node = below, below = below.Below()) {
    group.Add<OperationActive>(below.Get());
  }
  return false;
}

// No card of the pile can be touched any more.
static void Block(OperationGroup& group, const Pile& pile) {
  for (CardNode node = CardNode::Top(pile); node; node = node.Below()) {
    if (node->canTouch) group.Add<OperationActive>(node.Get());
  }
}

static std::shared_ptr<UserStep> MakeStep(UserSolutionType type, std::shared_ptr<Operation> operation) {
  auto step = std::make_shared<UserStep>(type);
  step->operations.push_back(std::move(operation));
  return step;
}

std::shared_ptr<UserStep> SpiderSolutions::GetUserStep(Pile& target, CardNode node) {
  auto group = std::make_shared<OperationGroup>();
  Pile* from = node->pile;
  group->Add<OperationPileTrans>(from, &target, from->GetCount() - node.height, node.height, target.GetCount());
  const bool flipped = Uncover(*group, node.Below());
  if (!target.IsEmpty() && target.GetTopCard()->suit != node->suit) Block(*group, target);
  auto step = MakeStep(UserSolutionType::MoveCards, std::move(group));
  if (flipped) step->scoreHints = ScoreRule::TableauUncover;
  return step;
}

std::shared_ptr<UserStep> SpiderSolutions::GetClickCardMatchPiles(Table& table, CardNode node) {
  // A card that finds no place may go along with the one that it lies on.
  for (const CardNode moving : {node, node.Below()}) {
    if (!moving || !moving->canTouch) continue;
    for (const bool sameSuit : {true, false}) {
      const MatchPiles targets = GetTargets(table, moving, sameSuit);
      if (!targets.empty()) return GetUserStep(*targets.front().pile, moving);
    }
  }
  if (Pile* empty = table.GetEmptyPile()) return GetUserStep(*empty, node);
  return MakeStep(UserSolutionType::NoSolution, std::make_shared<OperationError>(node.Get()));
}

UserSteps SpiderSolutions::GetDragMatchPiles(Table& table, CardNode node) {
  UserSteps steps;
  for (const bool sameSuit : {true, false}) {
    for (const MatchPileInfo& match : GetTargets(table, node, sameSuit)) {
      steps.push_back(GetUserStep(*match.pile, node));
    }
  }
  for (Pile* empty : table.GetEmptyPiles()) steps.push_back(GetUserStep(*empty, node));
  return steps;
}

static std::shared_ptr<UserStep> DrawCards(Pile& stockPile, Table& table) {
  auto step = std::make_shared<UserStep>(UserSolutionType::Draw);
  auto target = table.tableau.piles.begin();
  for (Card* card : stockPile.cards) {
    if (target == table.tableau.piles.end()) break;
    auto group = std::make_shared<OperationGroup>();
    // The cards are taken from the bottom, so the next one always lies at 0.
    group->Add<OperationPileTrans>(&stockPile, &*target, 1, 0, target->GetCount());
    group->Add<OperationFlip>(card);
    group->Add<OperationActive>(card);
    const Card* top = target->GetTopCard();
    if (top && (top->suit != card->suit || top->value != card->value + 1)) Block(*group, *target);
    step->operations.push_back(std::move(group));
    ++target;
  }
  return step;
}

std::shared_ptr<UserStep> SpiderSolutions::Draw(Table& table) {
  for (Pile& pile : table.hand.piles) {
    if (!pile.IsEmpty()) return DrawCards(pile, table);
  }
  return nullptr;
}

std::span<Card* const> SpiderSolutions::CheckCollectCards(const Pile& pile) {
  if (pile.GetCount() < kValues) return {};
  const auto run = std::span(pile.cards).last(kValues);
  for (int i = 0; i < kValues; ++i) {
    const Card& card = *run[static_cast<std::size_t>(i)];
    if (!card.canTouch || card.suit != run.front()->suit || card.value != Card::VK - i) return {};
  }
  return run;
}

std::shared_ptr<Operation> SpiderSolutions::CollectCards(Pile& collectionPile, std::span<Card* const> run) {
  auto group = std::make_shared<OperationGroup>();
  Pile* from = run.front()->pile;
  const int top = from->GetCount() - 1;
  for (int i = 0; i < kValues; ++i) group->Add<OperationPileTrans>(from, &collectionPile, 1, top - i, i);
  Uncover(*group, {from, top - kValues});
  return group;
}

std::shared_ptr<OperationGroup> SpiderSolutions::RepairPile(const Pile& pile) {
  auto group = std::make_shared<OperationGroup>();
  bool inRun = true;
  for (CardNode node = CardNode::Top(pile); node; node = node.Below()) {
    const CardNode above = node.Above();
    if (!above && !node->faceUp) group->Add<OperationFlip>(node.Get());
    if (above) inRun = inRun && node->faceUp && above->suit == node->suit && above->value + 1 == node->value;
    if (node->canTouch != inRun) group->Add<OperationActive>(node.Get());
  }
  return group;
}

// --- Hints

// The card with which a run, moved onto the target, completes one from king to ace.
static CardNode GetCompletingCard(const Pile& from, const Pile& target) {
  const CardNode king = GetBase(target);
  const Card* ace = from.GetTopCard();
  if (!king || king->value != Card::VK || !ace || ace->value != Card::VA || ace->suit != king->suit) return {};
  const int missing = target.GetTopCard()->value;
  const CardNode card{&from, from.GetCount() - missing};
  return missing > 0 && card && card->canTouch ? card : CardNode();
}

// Whether the card lies where it belongs, so that moving it would only change one such place for another.
static bool LiesInOrder(CardNode node, bool sameSuit) {
  const CardNode below = node.Below();
  return below && below->faceUp && below->value == node->value + 1 && (!sameSuit || below->suit == node->suit);
}

UserSteps SpiderSolutions::GetHintMatchPiles(Table& table, bool autoOperate) {
  MatchPiles matches;
  if (!autoOperate) {
    for (const Pile& from : table.tableau.piles) {
      for (Pile& target : table.tableau.piles) {
        if (&target == &from) continue;
        if (const CardNode card = GetCompletingCard(from, target)) matches.push_back({card, &target, CanCollect});
      }
    }
  }
  for (const bool sameSuit : {true, false}) {
    for (const Pile& pile : table.tableau.piles) {
      const CardNode base = GetBase(pile);
      if (!base || LiesInOrder(base, sameSuit)) continue;
      const MatchPiles targets = GetTargets(table, base, sameSuit);
      if (targets.empty()) continue;
      MatchPileInfo best = targets.front();
      best.priority += GetUncoverPriority(base);
      const bool hasBetter = std::any_of(matches.begin(), matches.end(), [&](const MatchPileInfo& match) {
        return match.card == best.card && match.priority > best.priority;
      });
      if (!hasBetter) matches.push_back(best);
    }
  }
  SortMatches(matches);
  UserSteps steps;
  for (const MatchPileInfo& match : matches) steps.push_back(GetUserStep(*match.pile, match.card));
  return steps;
}

// --- Moves for the solver

// Taking off a part of a run only helps where it makes a longer one.
static int GetMinimumRun(CardNode node, bool sameSuit) { return sameSuit ? CountTouchableBelow(node) : 0; }

// Calls visit(card) for each card that is worth moving: within the suit every touchable one, onto other suits only
// whole runs.
template <class F>
static void ForEachMovable(Table& table, bool sameSuit, F visit) {
  for (const Pile& pile : table.tableau.piles) {
    CardNode node = GetBase(pile);
    if (!sameSuit && node) visit(node);
    for (; sameSuit && node; node = node.Above()) visit(node);
  }
}

static void AddMoves(Table& table, bool sameSuit, UserSteps& to) {
  ForEachMovable(table, sameSuit, [&](CardNode node) {
    for (const MatchPileInfo& match : GetTargets(table, node, sameSuit, GetMinimumRun(node, sameSuit))) {
      to.push_back(SpiderSolutions::GetUserStep(*match.pile, node));
      to.back()->solutionSubType =
          sameSuit ? UserSolutionSubType::MoveCards_SameSuit : UserSolutionSubType::MoveCards_DiffSuit;
    }
  });
}

UserSteps SpiderSolutions::GetSameSuitMoves(Table& table) {
  UserSteps steps;
  AddMoves(table, true, steps);
  return steps;
}

UserSteps SpiderSolutions::GetAllMoves(Table& table) {
  UserSteps steps = GetSameSuitMoves(table);
  AddMoves(table, false, steps);
  return steps;
}

// The card under the run on top of the pile, which can't be touched.
static CardNode GetBlocked(const Pile& pile) {
  const CardNode base = GetBase(pile);
  return base ? base.Below() : CardNode();
}

UserSteps SpiderSolutions::GetMoveToEmptySteps(Table& table) {
  UserSteps steps;
  Pile* empty = table.GetEmptyPile();
  if (!empty) return steps;
  for (const bool open : {false, true}) {
    for (const Pile& pile : table.tableau.piles) {
      const CardNode blocked = GetBlocked(pile);
      if (!blocked || blocked->faceUp != open) continue;
      steps.push_back(GetUserStep(*empty, blocked.Above()));
      steps.back()->solutionType = UserSolutionType::EmptyPile;
      steps.back()->solutionSubType = UserSolutionSubType::EmptyPile;
    }
  }
  return steps;
}

UserSteps SpiderSolutions::GetAllOptions(Table& table) {
  UserSteps steps = GetAllMoves(table);
  for (auto& step : GetMoveToEmptySteps(table)) steps.push_back(std::move(step));
  if (steps.empty() && table.GetHandPileCount() > 0) steps.push_back(Draw(table));
  return steps;
}

int SpiderSolutions::CountAllOptions(Table& table) {
  int count = 0;
  for (const bool sameSuit : {true, false}) {
    ForEachMovable(table, sameSuit, [&](CardNode node) {
      ForEachTarget(table, node, sameSuit, GetMinimumRun(node, sameSuit), [&](const Pile&, int) { ++count; });
    });
  }
  if (table.GetEmptyPile()) {
    for (const Pile& pile : table.tableau.piles) count += static_cast<bool>(GetBlocked(pile));
  }
  return count == 0 && table.GetHandPileCount() > 0 ? 1 : count;
}

// --- Magic wand

static Card* FindCard(Table& table, Card::Value value, std::optional<Card::Suit> suit) {
  // Open cards go first, wherever they lie.
  for (const bool faceUp : {true, false}) {
    const auto search = [&](const auto& piles) -> Card* {
      for (const Pile& pile : piles) {
        for (Card* card : pile.cards) {
          if (card->faceUp == faceUp && card->value == value && card->suit == suit.value_or(card->suit)) return card;
        }
      }
      return nullptr;
    };
    if (Card* card = search(table.tableau.piles)) return card;
    if (Card* card = search(table.hand.piles)) return card;
  }
  return nullptr;
}

std::shared_ptr<UserStep> SpiderSolutions::OnUseMagic(Table& table) {
  std::vector<Card*> run;
  std::optional<Card::Suit> suit;
  for (int value = Card::VK; value >= Card::VA; --value) {
    Card* card = FindCard(table, static_cast<Card::Value>(value), suit);
    if (!card) return nullptr;
    suit = card->suit;
    run.push_back(card);
  }
  return OnUseMagic_CardList(table, std::move(run));
}

std::shared_ptr<UserStep> SpiderSolutions::OnUseMagic_CardList(Table& table, std::vector<Card*> cards) {
  Sort(cards, [](const Card* a, const Card* b) { return a->value > b->value; });
  auto group = std::make_shared<OperationGroup>();
  std::vector<std::shared_ptr<Operation>> taken;
  for (Card* card : cards) {
    // Applied at once, because each card leaves its pile before the next one's height is read.
    group->Add<OperationMagicAnimation>(card->pile, &table.animationArea.pile, card, card->pile->GetIndexOf(card),
                                        Card::VK - card->value);
    taken.push_back(group->operations.back());
    taken.back()->Apply();
    if (!card->faceUp) group->Add<OperationFlip>(card);
    if (!card->canTouch) group->Add<OperationActive>(card);
  }
  for (auto at = taken.rbegin(); at != taken.rend(); ++at) (*at)->Revert();
  return MakeStep(UserSolutionType::Magic, std::move(group));
}

}  // namespace CardGame::Spider

#include "game/klondike/moves/Moves.h"

#include "game/klondike/round/ScoreRule.h"

namespace CardGame::Solitaire {

Piles GetFoundationTargets(Table& table, const Card& card) {
  Piles targets;
  for (auto pile = table.foundation.piles.rbegin(); pile != table.foundation.piles.rend(); ++pile) {
    const Card* top = pile->GetTopCard();
    if (top ? Card::Rules::GetNextSameSuitCardIndex(top->index) == card.index : card.value == Card::VA) {
      targets.push_back(&*pile);
    }
  }
  return targets;
}

Pile* GetFoundationTarget(Table& table, const Card& card) {
  const Piles targets = GetFoundationTargets(table, card);
  return targets.empty() ? nullptr : targets.back();
}

Piles GetTableauTargets(Table& table, const Card& card, bool fromRight) {
  const auto wanted = Card::Rules::GetNextDifferentColorCardIndex(card.index);  // none for a king
  Piles targets;
  for (Pile& pile : table.tableau.piles) {
    const Card* top = pile.GetTopCard();
    if (top ? std::find(wanted.begin(), wanted.end(), top->index) != wanted.end() : card.value == Card::VK) {
      targets.push_back(&pile);
    }
  }
  if (fromRight) std::reverse(targets.begin(), targets.end());
  return targets;
}

Piles GetUsualTargets(Table& table, const Card& card, bool fromRight) {
  Piles targets = GetTableauTargets(table, card, fromRight);
  if (card.value == Card::VK && !targets.empty()) targets.resize(1);
  return targets;
}

int CountClosed(const Pile& pile) {
  const auto open = std::find_if(pile.cards.begin(), pile.cards.end(), [](const Card* card) { return card->faceUp; });
  return static_cast<int>(open - pile.cards.begin());
}

void AddMove(SolitaireStep& step, Pile& from, int height, int count, Pile& to) {
  auto move = std::make_shared<OperationPileTrans>(&from, &to, count, -1, -1);
  Card* below = height > 0 ? from.GetCardAtIndex(height - 1) : nullptr;
  if (!below || below->faceUp) {
    step.operations.push_back(std::move(move));
    return;
  }
  step.scoreHints |= ScoreRule::TableauUncover;
  step.operations.push_back(std::make_shared<OperationGroup>(Operations{move, std::make_shared<OperationFlip>(below)}));
}

// Turns over the top cards of stock or waste, one by one, onto the other.
static void AddTurnOver(SolitaireStep& step, Pile& from, Pile& to, int count) {
  auto group = std::make_shared<OperationGroup>();
  for (int i = 1; i <= std::min(count, from.GetCount()); ++i) {
    Card* card = from.GetCardAtIndex(from.GetCount() - i);
    group->Add<OperationFlip>(card);
    group->Add<OperationPileTrans>(&from, &to, 1, -1, -1);
  }
  step.operations.push_back(std::move(group));
}

void AddDraw(SolitaireStep& step, Table& table, GameMode gameMode) {
  AddTurnOver(step, table.hand.pile, table.waste.pile, gameMode == GameMode::Draw3Cards ? 3 : 1);
}

void AddWasteToHand(SolitaireStep& step, Table& table) {
  step.scoreHints |= ScoreRule::WasteToHand;
  AddTurnOver(step, table.waste.pile, table.hand.pile, table.waste.pile.GetCount());
}

}  // namespace CardGame::Solitaire

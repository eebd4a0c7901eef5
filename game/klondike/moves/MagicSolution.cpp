#include "game/klondike/moves/MagicSolution.h"

#include "game/klondike/moves/Moves.h"
#include "game/klondike/round/ScoreRule.h"

namespace CardGame::Solitaire {

using Region = SolitaireRegion::Type;

// The lowest card that a foundation waits for; of equal ones the first suit's.
static std::pair<Card*, Pile*> FindWanted(Table& table) {
  for (int value = Card::VA; value <= Card::VK; ++value) {
    for (int suit = Card::Spade; suit <= Card::Diamond; ++suit) {
      Card* card = table.GetCard(static_cast<Card::Suit>(suit), static_cast<Card::Value>(value));
      if (SolitaireRegion::TypeOf(*card->pile) == Region::Foundation) continue;
      if (Pile* target = GetFoundationTarget(table, *card)) return {card, target};
    }
  }
  return {};
}

std::shared_ptr<MagicStep> MagicSolution::Find(Table& table) {
  const auto [card, target] = FindWanted(table);
  if (!card) return nullptr;
  auto step = std::make_shared<MagicStep>();
  step->targetCard = card;
  step->scoreHints = ScoreRule::UseMagic;
  Pile* from = card->pile;
  const int height = from->GetIndexOf(card);
  auto move = std::make_shared<OperationPileTrans>(from, target, 1, height, target->GetCount());

  Card* turned = card->faceUp ? nullptr : card;
  if (SolitaireRegion::TypeOf(*from) == Region::Tableau && from->GetTopCard() == card && height > 0 &&
      !from->GetCardAtIndex(height - 1)->faceUp) {
    turned = from->GetCardAtIndex(height - 1);
    step->scoreHints |= ScoreRule::TableauUncover;
  }
  if (turned) {
    step->operations.push_back(
        std::make_shared<OperationGroup>(Operations{move, std::make_shared<OperationFlip>(turned)}));
  } else {
    step->operations.push_back(move);
  }
  return step;
}

}  // namespace CardGame::Solitaire

#include "game/klondike/moves/ShuffleSolution.h"

#include "engine/core/Random.h"
#include "game/klondike/moves/Moves.h"
#include "game/klondike/round/ScoreRule.h"

namespace CardGame::Solitaire {

bool ShuffleSolution::CanShuffle(const Table& table) {
  if (table.hand.pile.IsEmpty() && table.waste.pile.IsEmpty()) return false;
  const auto& piles = table.tableau.piles;
  return std::any_of(piles.begin(), piles.end(), [](const Pile& pile) { return CountClosed(pile) > 0; });
}

std::shared_ptr<ShuffleStep> ShuffleSolution::Find(Table& table) {
  if (!CanShuffle(table)) return nullptr;
  const std::string before = table.Serialize();
  Table trial;
  trial.Deserialize(before);

  // Takes the cards up to a height.
  std::vector<Card*> cards;
  const auto take = [&](Pile& pile, int count) {
    const auto end = pile.cards.begin() + count;
    cards.insert(cards.end(), pile.cards.begin(), end);
    pile.cards.erase(pile.cards.begin(), end);
    return count;
  };
  const int waste = take(trial.waste.pile, trial.waste.pile.GetCount());
  const int hand = take(trial.hand.pile, trial.hand.pile.GetCount());
  std::array<int, Const::Solitaire::kTableauPiles> closed;
  for (Pile& pile : trial.tableau.piles) closed[pile.index] = take(pile, CountClosed(pile));
  for (Card* card : cards) card->faceUp = false;
  for (Card*& card : cards) std::swap(card, cards[engine::Random::Range(0, static_cast<int>(cards.size()))]);
  trial.shuffleArea.pile.cards = cards;
  const std::string gathered = trial.Serialize();

  trial.shuffleArea.pile.ClearCards();
  auto next = cards.begin();
  for (int i = 0; i < waste; ++i) {
    (*next)->faceUp = true;
    trial.waste.pile.AddCard(*next++);
  }
  for (int i = 0; i < hand; ++i) trial.hand.pile.AddCard(*next++);
  for (Pile& pile : trial.tableau.piles) {
    for (int i = 0; i < closed[pile.index]; ++i) pile.cards.insert(pile.cards.begin(), *next++);
  }

  auto step = std::make_shared<ShuffleStep>();
  step->scoreHints = ScoreRule::UseShuffle;
  step->operations = {std::make_shared<OperationSnapshot>(table, before, gathered),
                      std::make_shared<OperationSnapshot>(table, gathered, trial.Serialize())};
  return step;
}

}  // namespace CardGame::Solitaire

#pragma once
#include <array>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Error.h"
#include "game/cards/Const.h"
#include "game/cards/model/Card.h"

namespace CardGame {

class Region;

// Cards on one another, the bottom card first. Its index is its place in its region.
class Pile : public Unit {
 public:
  Pile(Region* aParent, int aIndex);

  // Neither of these touches the cards' own pile field.
  void AddCard(Card* card) { cards.push_back(card); }
  void ClearCards() { cards.clear(); }

  int GetCount() const { return static_cast<int>(cards.size()); }
  bool IsEmpty() const { return cards.empty(); }
  Card* GetCardAtIndex(int height) const { return cards[static_cast<std::size_t>(height)]; }
  Card* GetTopCard() const { return cards.empty() ? nullptr : cards.back(); }
  // Counted from the bottom; -1 when the card lies elsewhere.
  int GetIndexOf(const Card* card) const;

  // The cards from the bottom up, each as face-up flag, touchable flag and deal number: "0-0-12,1-1-7".
  std::string Serialize() const;
  void Serialize(std::string& to) const;

  std::vector<Card*> cards;
  Region* const parent;
};

// A card's place in its pile, from which one can walk up and down. Holds until the pile changes. Past either end it
// tests false.
struct CardNode {
  const Pile* pile = nullptr;
  int height = -1;

  static CardNode Of(const Card* card);  // in the pile that the card names
  static CardNode Top(const Pile& pile) { return {&pile, pile.GetCount() - 1}; }
  static CardNode Bottom(const Pile& pile) { return {&pile, 0}; }

  explicit operator bool() const { return pile && height >= 0 && height < pile->GetCount(); }
  Card* Get() const { return pile->GetCardAtIndex(height); }
  Card* operator->() const { return Get(); }
  CardNode Below() const { return {pile, height - 1}; }
  CardNode Above() const { return {pile, height + 1}; }
  friend bool operator==(const CardNode&, const CardNode&) = default;
};

// Moves neighbouring cards. PileTransOperation tells what the positions mean; more cards than there are stay away.
void MoveCards(Pile& from, Pile& to, int length, int fromPosition, int toPosition);

// The piles of a region, numbered from 0.
template <int kCount>
std::array<Pile, kCount> MakePiles(Region* parent) {
  return [parent]<int... kIndex>(std::integer_sequence<int, kIndex...>) {
    return std::array<Pile, kCount>{Pile(parent, kIndex)...};
  }
  (std::make_integer_sequence<int, kCount>{});
}

// Throws engine::Error for an index outside the region.
template <std::size_t kCount>
Pile* PileAt(std::array<Pile, kCount>& piles, int index) {
  if (index < 0 || index >= static_cast<int>(kCount)) throw engine::Error("there is no pile " + std::to_string(index));
  return &piles[static_cast<std::size_t>(index)];
}

void ClearPiles(auto& piles) {
  for (Pile& pile : piles) pile.ClearCards();
}

// Takes the runs of a won game, whose aces lie at the bottom: first all aces, then all twos, and so on.
void TakeRuns(auto& runs, Pile& to) {
  for (int height = 0; height < Const::CardCommon::kValues; ++height) {
    for (const Pile& run : runs) {
      if (height < run.GetCount()) to.AddCard(run.GetCardAtIndex(height));
    }
  }
  ClearPiles(runs);
}

}  // namespace CardGame

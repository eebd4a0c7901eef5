#include "game/klondike/model/Table.h"

#include <bitset>

#include "game/cards/deals/Deal.h"
#include "game/cards/model/Numbers.h"

namespace CardGame::Solitaire {

using Const::CardCommon::kCards;
using Const::CardCommon::kValues;

template <int... kIndex>
static std::array<Card, sizeof...(kIndex)> MakeCards(std::integer_sequence<int, kIndex...>) {
  return {Card(kIndex)...};
}

static void Put(Card& card, Pile& pile, bool faceUp) {
  card.faceUp = faceUp;
  card.pile = &pile;
  pile.AddCard(&card);
}

Table::Table(std::span<const std::uint8_t> datas)
    : cards(MakeCards(std::make_integer_sequence<int, kCards>{})),
      tableau(0),
      foundation(2),
      hand(1),
      waste(3),
      shuffleArea(4),
      animationArea(5) {
  if (datas.empty()) return;
  if (!IsDeal(datas)) throw engine::Error("a deal holds 52 different cards");
  auto next = datas.begin();
  for (Pile& pile : tableau.piles) {
    for (int height = 0; height <= pile.index; ++height) Put(cards[*next++], pile, height == pile.index);
  }
  while (next != datas.end()) Put(cards[*next++], hand.pile, false);
}

Card* Table::GetCard(int index) {
  if (index < 0 || index >= kCards) throw engine::Error("there is no card " + std::to_string(index));
  return &cards[static_cast<std::size_t>(index)];
}

Pile* Table::GetPile(SolitaireRegion::Type regionType, int pileIndex) {
  switch (regionType) {
    case SolitaireRegion::Type::Tableau:
      return PileAt(tableau.piles, pileIndex);
    case SolitaireRegion::Type::Foundation:
      return PileAt(foundation.piles, pileIndex);
    case SolitaireRegion::Type::Hand:
      return &hand.pile;
    case SolitaireRegion::Type::Waste:
      return &waste.pile;
    case SolitaireRegion::Type::Shuffle:
      return &shuffleArea.pile;
    case SolitaireRegion::Type::Animation:
      return &animationArea.pile;
    default:
      return nullptr;
  }
}

bool Table::IsFinished() const {
  return std::all_of(foundation.piles.begin(), foundation.piles.end(),
                     [](const Pile& pile) { return pile.GetCount() >= kValues; });
}

bool Table::IsAtRest() const {
  int count = hand.pile.GetCount() + waste.pile.GetCount();
  for (const Pile& pile : tableau.piles) count += pile.GetCount();
  for (const Pile& pile : foundation.piles) count += pile.GetCount();
  return count == kCards && hand.pile.GetCount() <= Const::Solitaire::kHandDefaultCards;
}

template <class Test>
static bool AllCards(const Pile& pile, Test test) {
  for (int height = 0; height < pile.GetCount(); ++height) {
    if (!test(*pile.GetCardAtIndex(height), height)) return false;
  }
  return true;
}

bool Table::IsPlayable() const {
  const auto isRun = [](const Pile& pile) {
    return AllCards(pile, [&](const Card& card, int height) {
      return card.faceUp && card.value == height && card.suit == pile.cards.front()->suit;
    });
  };
  // The wand may have taken cards out from between others.
  const auto isColumn = [](const Pile& pile) {
    return AllCards(pile, [&](const Card& card, int height) {
      const Card* above = height + 1 < pile.GetCount() ? pile.GetCardAtIndex(height + 1) : nullptr;
      return above ? !card.faceUp || (above->faceUp && above->value < card.value) : card.faceUp;
    });
  };
  return IsAtRest() && std::all_of(foundation.piles.begin(), foundation.piles.end(), isRun) &&
         std::all_of(tableau.piles.begin(), tableau.piles.end(), isColumn) &&
         AllCards(hand.pile, [](const Card& card, int) { return !card.faceUp; }) &&
         AllCards(waste.pile, [](const Card& card, int) { return card.faceUp; });
}

void Table::WinDirectly() {
  ClearPiles(tableau.piles);
  ClearPiles(foundation.piles);
  for (Pile* pile : {&hand.pile, &waste.pile, &shuffleArea.pile, &animationArea.pile}) pile->ClearCards();
  for (Card& card : cards) Put(card, foundation.piles[card.suit], true);
}

// --- As text

// In the order of the text.
static void ForEachSavedPile(auto& table, auto visit) {
  for (auto& pile : table.foundation.piles) visit(pile);
  visit(table.waste.pile);
  visit(table.hand.pile);
  for (auto& pile : table.tableau.piles) visit(pile);
  visit(table.shuffleArea.pile);
}

std::string Table::Serialize() const {
  std::string text;
  text.reserve(320);
  ForEachSavedPile(*this, [&](const Pile& pile) {
    for (const Card* card : pile.cards) {
      AppendNumber(text, card->index);
      text += card->faceUp ? "-1," : "-0,";
    }
    if (pile.IsEmpty()) {
      text += '/';
    } else {
      text.back() = '/';
    }
  });
  text.pop_back();  // nothing follows the last pile
  return text;
}

// All cards from the first pile to the last, each pile from the bottom up.
struct Table::Snapshot {
  struct Place {
    std::uint8_t pile;
    std::uint8_t card;
    bool faceUp;
  };
  std::array<Place, kCards> places;
};

Table::Snapshot Table::ReadSnapshot(std::string_view text) {
  if (std::count(text.begin(), text.end(), '/') != kSnapshotPiles - 1) throw engine::Error("a table has 14 piles");
  Snapshot snapshot;
  std::bitset<kCards> seen;
  std::size_t count = 0;
  for (std::uint8_t pile = 0; pile < kSnapshotPiles; ++pile) {
    std::string_view pileText = TakePart(text, '/');
    while (!pileText.empty()) {
      std::string_view cardText = TakePart(pileText, ',');
      const int card = ReadNumber(TakePart(cardText, '-'));
      if (card < 0 || card >= kCards || seen[static_cast<std::size_t>(card)]) {
        throw engine::Error("the table's text names card " + std::to_string(card) + " wrongly or twice");
      }
      seen.set(static_cast<std::size_t>(card));
      snapshot.places[count++] = {pile, static_cast<std::uint8_t>(card), ReadFlag(cardText)};
    }
  }
  if (!seen.all()) throw engine::Error("the table's text leaves out some cards");
  return snapshot;
}

void Table::CheckSnapshot(std::string_view text) { ReadSnapshot(text); }

void Table::Deserialize(std::string_view serializedString) {
  const Snapshot snapshot = ReadSnapshot(serializedString);
  std::array<Pile*, kSnapshotPiles> piles;
  auto next = piles.begin();
  ForEachSavedPile(*this, [&](Pile& pile) { *next++ = &pile; });
  for (Pile* pile : piles) pile->ClearCards();
  animationArea.pile.ClearCards();  // the text names every card, so none can be left there
  for (const Snapshot::Place& place : snapshot.places) Put(cards[place.card], *piles[place.pile], place.faceUp);
}

}  // namespace CardGame::Solitaire

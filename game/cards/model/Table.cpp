#include "game/cards/model/Table.h"

#include <bitset>

#include "engine/core/Error.h"
#include "game/cards/deals/Deal.h"
#include "game/cards/model/Numbers.h"

namespace CardGame::Spider {

// Face-down cards of a fresh deal.
static constexpr int kDealtLockedCards = 44;

// Each half of the numbers is four runs from ace to king. With fewer suits the same ones come again.
template <int... kID>
static std::array<Card, sizeof...(kID)> MakeCards(GameMode mode, std::integer_sequence<int, kID...>) {
  const int suits = static_cast<int>(mode) + 1;
  return {Card(static_cast<Card::Suit>(kID % 52 / 13 % suits), static_cast<Card::Value>(kID % 13), kID)...};
}

Table::Table(std::span<const std::uint8_t> datas, GameMode gameMode)
    : cards(MakeCards(gameMode, std::make_integer_sequence<int, Const::Spider::kCards>{})),
      tableau(0),
      hand(1),
      collection(2),
      animationArea(3),
      dealCardsArea(4),
      testPile(&tableau, Const::Spider::kTableauPiles) {
  if (datas.empty()) return;
  if (!IsDeal(datas)) throw engine::Error("a deal holds 104 different cards");
  Deal(datas);
}

void Table::Deal(std::span<const std::uint8_t> datas) {
  constexpr int kStock = Const::Spider::kHandDefaultCards;
  constexpr int kOpen = Const::Spider::kCards - Const::Spider::kTableauPiles;  // the last ten
  for (int i = 0; i < Const::Spider::kCards; ++i) {
    Pile& pile = i < kStock  ? hand.piles[i / 10]
                 : i < kOpen ? tableau.piles[(i - kStock) % Const::Spider::kTableauPiles]
                             : tableau.piles[i - kOpen];
    Card& card = cards[datas[i]];
    card.faceUp = card.canTouch = i >= kOpen;
    card.pile = &pile;
    pile.AddCard(&card);
  }
}

Card* Table::GetCard(int cardID) {
  if (cardID < 0 || cardID >= Const::Spider::kCards) throw engine::Error("there is no card " + std::to_string(cardID));
  return &cards[static_cast<std::size_t>(cardID)];
}

Pile* Table::GetPile(SpiderRegion::Type regionType, int pileIndex) {
  switch (regionType) {
    case SpiderRegion::Type::Tableau:
      return PileAt(tableau.piles, pileIndex);
    case SpiderRegion::Type::Hand:
      return PileAt(hand.piles, pileIndex);
    case SpiderRegion::Type::Collection:
      return PileAt(collection.piles, pileIndex);
    case SpiderRegion::Type::Animation:
      return &animationArea.pile;
    default:
      return nullptr;
  }
}

std::string Table::Serialize() const {
  std::string text;
  text.reserve(1024);
  const auto write = [&](const auto& piles) {
    for (const Pile& pile : piles) {
      pile.Serialize(text);
      text += '/';
    }
  };
  write(collection.piles);
  write(hand.piles);
  write(tableau.piles);
  return text;
}

// All cards from the first pile to the last, each pile from the bottom up.
struct Table::Snapshot {
  struct Place {
    std::uint8_t pile;
    std::uint8_t card;
    bool faceUp;
    bool canTouch;
  };
  std::array<Place, Const::Spider::kCards> places;
};

Table::Snapshot Table::ReadSnapshot(std::string_view text) {
  Snapshot snapshot;
  std::bitset<Const::Spider::kCards> seen;
  std::size_t count = 0;
  for (int pile = 0; text.find('/') != text.npos; ++pile) {
    if (pile == kSnapshotPiles) throw engine::Error("a table has fewer piles");
    std::string_view pileText = TakePart(text, '/');
    while (!pileText.empty()) {
      std::string_view cardText = TakePart(pileText, ',');
      const bool faceUp = ReadFlag(TakePart(cardText, '-'));
      const bool canTouch = ReadFlag(TakePart(cardText, '-'));
      const int card = ReadNumber(cardText);
      if (card < 0 || card >= Const::Spider::kCards || seen[static_cast<std::size_t>(card)]) {
        throw engine::Error("the table's text names card " + std::to_string(card) + " wrongly or twice");
      }
      seen.set(static_cast<std::size_t>(card));
      snapshot.places[count++] = {static_cast<std::uint8_t>(pile), static_cast<std::uint8_t>(card), faceUp, canTouch};
    }
  }
  if (!seen.all()) throw engine::Error("the table's text leaves out some cards");
  return snapshot;
}

void Table::CheckSnapshot(std::string_view text) { ReadSnapshot(text); }

void Table::Deserialize(std::string_view text) {
  const Snapshot snapshot = ReadSnapshot(text);
  std::array<Pile*, kSnapshotPiles> piles;
  auto next = piles.begin();
  for (Pile& pile : collection.piles) *next++ = &pile;
  for (Pile& pile : hand.piles) *next++ = &pile;
  for (Pile& pile : tableau.piles) *next++ = &pile;
  for (Pile* pile : piles) pile->ClearCards();
  // The text names every card, so none can be left here.
  for (Pile* pile : {&animationArea.pile, &dealCardsArea.pile, &testPile}) pile->ClearCards();
  for (const Snapshot::Place& place : snapshot.places) {
    Card& card = cards[place.card];
    card.faceUp = place.faceUp;
    card.canTouch = place.canTouch;
    card.pile = piles[place.pile];
    card.pile->AddCard(&card);
  }
}

// Numbers are joined without separators, so in theory two positions could share a text.
const std::string& Table::GenSid() {
  m_sid.clear();
  AppendNumber(m_sid, GetHandPileCount());
  m_sid += ';';
  const int collected = GetCollectionPileCount();
  AppendNumber(m_sid, collected);
  m_sid += ':';
  if (collected > 0) {
    for (const Pile& pile : collection.piles) {
      if (pile.IsEmpty()) continue;
      AppendNumber(m_sid, pile.GetTopCard()->suit);
      m_sid += ';';
    }
  }
  for (const Pile& pile : tableau.piles) {
    AppendNumber(m_sid, pile.GetCount());
    m_sid += ',';
  }
  for (const Pile& pile : tableau.piles) {
    for (const Card* card : pile.cards) AppendNumber(m_sid, card->cardID);
  }
  return m_sid;
}

std::uint64_t Table::GetKey() const {
  std::uint64_t key = static_cast<std::uint64_t>(GetHandPileCount());
  for (const Pile& pile : tableau.piles) {
    std::uint64_t hash = 14695981039346656037u;
    for (const Card* card : pile.cards) {
      hash = (hash ^ static_cast<std::uint64_t>(card->index + (card->faceUp ? 100 : 200))) * 1099511628211u;
      hash ^= hash >> 29;
    }
    key += hash * 0x9E3779B97F4A7C15u;
  }
  return key;
}

template <class Piles>
static int CountFilled(const Piles& piles) {
  return static_cast<int>(std::count_if(piles.begin(), piles.end(), [](const Pile& pile) { return !pile.IsEmpty(); }));
}

template <class Test>
static int CountCards(const Tableau& tableau, Test test) {
  int count = 0;
  for (const Pile& pile : tableau.piles)
    count += static_cast<int>(std::count_if(pile.cards.begin(), pile.cards.end(), test));
  return count;
}

int Table::GetCollectedPileCount() const { return CountFilled(collection.piles); }
int Table::GetCollectionPileCount() const { return GetCollectedPileCount() + GetCollectingPileCount(); }
int Table::GetHandPileCount() const { return CountFilled(hand.piles); }
int Table::GetEmptyPileCount() const { return Const::Spider::kTableauPiles - CountFilled(tableau.piles); }

Pile* Table::GetEmptyPile() {
  for (Pile& pile : tableau.piles) {
    if (pile.IsEmpty()) return &pile;
  }
  return nullptr;
}

std::vector<Pile*> Table::GetEmptyPiles() {
  std::vector<Pile*> empty;
  for (Pile& pile : tableau.piles) {
    if (pile.IsEmpty()) empty.push_back(&pile);
  }
  return empty;
}

int Table::GetLockCardCount() const {
  return CountCards(tableau, [](const Card* card) { return !card->faceUp; });
}
int Table::GetUnlockCardCount() const { return kDealtLockedCards - GetLockCardCount(); }
int Table::GetActiveCardCount() const {
  return CountCards(tableau, [](const Card* card) { return card->canTouch; });
}
int Table::GetUnactiveCardCount() const {
  return CountCards(tableau, [](const Card* card) { return !card->canTouch; });
}

}  // namespace CardGame::Spider

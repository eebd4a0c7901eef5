#include "game/cards/workbench/MagicData.h"

#include "engine/core/Random.h"
#include "game/cards/model/Table.h"

namespace CardGame::Spider {

using Const::CardCommon::kSuits;

void MagicData::AddCard(Table& table) {
  for (const Pile& pile : table.tableau.piles) {
    for (Card* card : pile.cards) {
      card->eSortValue = card->canTouch ? ECardSortValue::Active
                         : card->faceUp ? ECardSortValue::Dark
                                        : ECardSortValue::Back;
      AddCard(card);
    }
  }
  for (const Pile& pile : table.hand.piles) {
    for (Card* card : pile.cards) {
      card->eSortValue = ECardSortValue::Hand;
      AddCard(card);
    }
  }
}

int MagicData::GetSuitCount(int suit) const {
  std::size_t count = 0;
  for (const auto& cards : m_cards[static_cast<std::size_t>(suit)]) count += cards.size();
  return static_cast<int>(count);
}

std::vector<int> MagicData::GetCardCountDatas(Card::Suit suit) const {
  std::vector<int> counts;
  if (!ContainsSuit(suit)) return counts;
  for (const auto& cards : m_cards[suit]) counts.push_back(static_cast<int>(cards.size()));
  return counts;
}

Card::Suit MagicData::GetMinSuit() const {
  int best = Card::Spade;
  for (int suit = 0; suit < kSuits; ++suit) {
    const int count = GetSuitCount(suit);
    if (count > 0 && (GetSuitCount(best) == 0 || count < GetSuitCount(best))) best = suit;
  }
  return static_cast<Card::Suit>(best);
}

Card::Suit MagicData::GetMaxSuit() const {
  int best = Card::Spade;
  for (int suit = 0; suit < kSuits; ++suit) {
    if (GetSuitCount(suit) > GetSuitCount(best)) best = suit;
  }
  return static_cast<Card::Suit>(best);
}

template <class List>
static const auto& PickAny(const List& list) {
  return list[static_cast<std::size_t>(engine::Random::Range(0, static_cast<int>(list.size())))];
}

Card::Suit MagicData::RandSuit() const {
  std::vector<Card::Suit> present;
  for (const Card::Suit suit : {Card::Spade, Card::Heart, Card::Club, Card::Diamond}) {
    if (ContainsSuit(suit)) present.push_back(suit);
  }
  return present.empty() ? Card::Spade : PickAny(present);
}

Card* MagicData::RandCard(Card::Suit suit, Card::Value value) const {
  const std::vector<Card*>& cards = GetCardList(suit, value);
  return cards.empty() ? nullptr : PickAny(cards);
}

std::vector<Card*> MagicData::RandCardList() const {
  std::vector<int> whole;
  for (int suit = 0; suit < kSuits; ++suit) {
    const auto& values = m_cards[static_cast<std::size_t>(suit)];
    if (std::none_of(values.begin(), values.end(), [](const auto& cards) { return cards.empty(); }))
      whole.push_back(suit);
  }
  std::vector<Card*> run;
  if (whole.empty()) return run;
  for (const auto& cards : m_cards[static_cast<std::size_t>(PickAny(whole))]) run.push_back(PickAny(cards));
  return run;
}

}  // namespace CardGame::Spider

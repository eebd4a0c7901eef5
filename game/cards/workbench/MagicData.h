#pragma once
#include <array>
#include <vector>

#include "game/cards/Const.h"
#include "game/cards/model/Card.h"

namespace CardGame::Spider {

class Table;

// Cards by suit and value, for choosing those of the magic wand.
class MagicData {
 public:
  // The cards of tableau and stock, each marked with how it lies.
  void AddCard(Table& table);
  void AddCard(Card* card) {
    m_cards[card->suit][card->value].push_back(card);
    m_allCards.push_back(card);
  }
  void Clear() { m_cards = {}; }
  void AddCardList(const std::vector<Card*>& cards) {
    for (Card* card : cards) m_cards[card->suit][card->value].push_back(card);
  }

  // Those that were added one by one or with their table, in that order, also after Clear.
  const std::vector<Card*>& GetAllCardList() const { return m_allCards; }

  const std::vector<Card*>& GetCardList(Card::Suit suit, Card::Value value) const { return m_cards[suit][value]; }
  int GetSuitCount(int suit) const;  // its cards of all values
  bool ContainsSuit(Card::Suit suit) const { return GetSuitCount(suit) > 0; }
  // How many there are of each value, ace to king; empty when the suit has no card.
  std::vector<int> GetCardCountDatas(Card::Suit suit) const;
  // The present suit with the fewest and with the most cards. Of equal ones the first, spades when there is none.
  Card::Suit GetMinSuit() const;
  Card::Suit GetMaxSuit() const;
  // One of the present suits, spades when there is none.
  Card::Suit RandSuit() const;
  // One of the cards of this suit and value, or none.
  Card* RandCard(Card::Suit suit, Card::Value value) const;
  // One card of each value of some suit, the ace first. Empty when no suit has them all.
  std::vector<Card*> RandCardList() const;

 private:
  std::array<std::array<std::vector<Card*>, Const::CardCommon::kValues>, Const::CardCommon::kSuits> m_cards;
  std::vector<Card*> m_allCards;
};

}  // namespace CardGame::Spider

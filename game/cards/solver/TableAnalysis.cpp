// What the solver asks of a table.
#include <bitset>

#include "game/cards/model/Table.h"
#include "game/cards/round/TCVData.h"
#include "game/cards/solver/CardGroup.h"

namespace CardGame::Spider {

using Const::CardCommon::kSuits;
using Const::CardCommon::kValues;

// How many cards there are of each suit and value.
using Census = std::array<std::array<int, kValues>, kSuits>;

static bool AreConnected(const Card& lower, const Card& upper) {
  return lower.faceUp && upper.faceUp && lower.suit == upper.suit && upper.value + 1 == lower.value;
}

// Calls visit(height of the run's lowest card, number of its cards) for each run of the pile, the top one first.
template <class F>
static void ForEachRun(const Pile& pile, F visit) {
  int top = pile.GetCount() - 1;
  while (top >= 0) {
    int low = top;
    while (low > 0 && AreConnected(*pile.GetCardAtIndex(low - 1), *pile.GetCardAtIndex(low))) --low;
    visit(low, top - low + 1);
    top = low - 1;
  }
}

bool Table::IsConnectCard(CardNode node) {
  const CardNode below = node.Below();
  return node && below && AreConnected(*below.Get(), *node.Get());
}

int Table::GetCollectingPileCount() const {
  int complete = 0;
  for (const Pile& pile : tableau.piles) {
    if (pile.GetCount() < kValues) continue;
    ForEachRun(pile, [&](int, int count) { complete += count == kValues; });
  }
  return complete;
}

int Table::CanCollectCount() {
  Census touchable{};
  for (const Pile& pile : tableau.piles) {
    for (Card* card : pile.cards) {
      if (!card->canTouch) continue;
      card->eSortValue = ECardSortValue::Active;
      ++touchable[card->suit][card->value];
    }
  }
  int sets = 0;
  solidSuit = Card::Spade;
  for (int suit = 0; suit < kSuits; ++suit) {
    const int complete = *std::min_element(touchable[suit].begin(), touchable[suit].end());
    sets += complete;
    if (complete > 0) solidSuit = static_cast<Card::Suit>(suit);
  }
  return sets;
}

std::array<int, 4> Table::GetSuitOrderCountDic() const {
  std::array<int, 4> counts{};
  // A single card counts for the suit of the last longer run, wherever that lay.
  int suit = Card::Spade;
  for (const Pile& pile : tableau.piles) {
    ForEachRun(pile, [&](int low, int count) {
      if (count > 1) suit = pile.GetCardAtIndex(low)->suit;
      counts[suit] += count;
    });
  }
  return counts;
}

std::array<float, 4> Table::GetSuitScoreDic() const {
  std::array<std::bitset<kValues>, kSuits> seen;
  for (const Pile& pile : tableau.piles) {
    for (CardNode node = CardNode::Top(pile); node && node->faceUp; node = node.Below()) {
      seen[node->suit].set(node->value);
    }
  }
  std::array<float, 4> factors;
  for (int suit = 0; suit < kSuits; ++suit) {
    factors[suit] = 1.0f + static_cast<float>(seen[suit].count()) / static_cast<float>(kValues);
  }
  return factors;
}

void Table::GetOrderCardCount(int& orderCardCount_sameSuit, int& orderCardCount_diffSuit) const {
  orderCardCount_sameSuit = orderCardCount_diffSuit = 0;
  for (const Pile& pile : tableau.piles) {
    CardNode upper = CardNode::Top(pile);
    for (CardNode lower = upper.Below(); lower && lower->faceUp && upper->faceUp;
         upper = lower, lower = lower.Below()) {
      if (upper->value + 1 != lower->value) continue;
      ++(upper->suit == lower->suit ? orderCardCount_sameSuit : orderCardCount_diffSuit);
    }
  }
}

TCVData Table::CalcTotalConnectValue() const {
  TCVData total{};
  for (const Pile& pile : tableau.piles) {
    if (pile.IsEmpty()) continue;
    ForEachRun(pile, [&](int, int count) {
      total.linearCount += count;
      total.quardraticCount += count * count;
      total.cubicCount += count * count * count;
      ++total.disorderCount;
    });
    // The number of runs so far, over all piles.
    total.disorderQuardCount += total.disorderCount * total.disorderCount;
  }
  return total;
}

int Table::CalcTotalSquareVariation() const {
  Census open{};
  for (const Pile& pile : tableau.piles) {
    for (const Card* card : pile.cards) open[card->suit][card->value] += card->faceUp;
  }
  int sum = 0;
  for (const auto& values : open) {
    for (int value = 1; value < kValues; ++value) {
      const int difference = values[value] - values[value - 1];
      sum += difference * difference;
    }
  }
  return -sum;
}

// From the first pile to the last, each from the bottom up.
template <class Test>
static std::vector<Card*> ListCards(const Tableau& tableau, Test test) {
  std::vector<Card*> list;
  for (const Pile& pile : tableau.piles) {
    std::copy_if(pile.cards.begin(), pile.cards.end(), std::back_inserter(list), test);
  }
  return list;
}

std::vector<Card*> Table::GetFaceUpCardList() const {
  return ListCards(tableau, [](const Card* card) { return card->faceUp; });
}

std::vector<Card*> Table::GetActiveCardList() const {
  auto list = ListCards(tableau, [](const Card* card) { return card->canTouch; });
  for (Card* card : list) card->eSortValue = ECardSortValue::Active;
  return list;
}

void Table::ClearCardState() {
  const auto clear = [](const auto& piles) {
    for (const Pile& pile : piles) {
      for (Card* card : pile.cards) {
        card->eSortType = ECardSortType::None;
        card->eSortValue = ECardSortValue::Hand;
        card->iSelectSortValue = 0;
        card->iGroupCount = 0;
      }
    }
  };
  clear(collection.piles);
  clear(hand.piles);
  clear(tableau.piles);
}

void Table::RefreshCardState() {
  for (const Pile& pile : tableau.piles) {
    for (Card* card : pile.cards) card->iSelectSortValue = card->canTouch ? 4 : card->faceUp ? 0 : 1;
  }
  for (const Pile& pile : hand.piles) {
    for (Card* card : pile.cards) card->iSelectSortValue = 3;
  }
}

std::vector<Card::Value> Table::GetMissingCardList(Card::Suit suit, ESearchCardType eSearchType) const {
  std::bitset<kValues> present;
  for (const Card* card : eSearchType == ESearchCardType::FaceUp ? GetFaceUpCardList() : GetActiveCardList()) {
    if (card->suit == suit) present.set(card->value);
  }
  std::vector<Card::Value> missing;
  if (present.none()) return missing;
  for (int value = 0; value < kValues; ++value) {
    if (!present[value]) missing.push_back(static_cast<Card::Value>(value));
  }
  return missing;
}

std::vector<CardGroup> Table::GetCardGroups(CardNode startNode) const {
  std::vector<CardGroup> groups;
  if (!startNode) return groups;
  ForEachRun(*startNode.pile, [&](int low, int count) {
    if (startNode.height >= low) return;  // its own run, or one below
    CardGroup& group = groups.emplace_back();
    for (int height = low + count - 1; height >= low; --height) group.AddCard({startNode.pile, height});
  });
  return groups;
}

std::vector<Card*> Table::GetCoverCards(CardNode startNode) const {
  std::vector<Card*> cover;
  for (const CardGroup& group : GetCardGroups(startNode)) {
    cover.insert(cover.end(), group.cardList.begin(), group.cardList.end());
  }
  return cover;
}

std::vector<CardGroup> Table::GetActiveCardGroups() const {
  std::vector<CardGroup> groups;
  for (const Pile& pile : tableau.piles) {
    CardGroup group;
    for (CardNode node = CardNode::Top(pile); node; node = node.Below()) {
      if (node->canTouch) group.AddCard(node);
    }
    group.deepCount = 0;
    if (!group.cardList.empty()) groups.push_back(std::move(group));
  }
  return groups;
}

void Table::CalcCardDeepCount() {
  for (const Pile& pile : tableau.piles) {
    int number = 0;
    ForEachRun(pile, [&](int low, int count) {
      ++number;
      for (int height = low; height < low + count; ++height) {
        Card* card = pile.GetCardAtIndex(height);
        card->deepCount = number;
        card->iGroupCount = count;
        card->deepIndex = pile.GetCount() - low - count;
      }
    });
  }
}

std::vector<CardNode> Table::GetCardList(Card::Suit suit, Card::Value value) const {
  std::vector<CardNode> list;
  for (const Pile& pile : tableau.piles) {
    for (CardNode node = CardNode::Top(pile); node; node = node.Below()) {
      if (node->suit == suit && node->value == value) list.push_back(node);
    }
  }
  return list;
}

}  // namespace CardGame::Spider

// What the solver asks of a table.
#include <bitset>

#include "game/cards/model/Table.h"
#include "game/cards/solver/Runs.h"
#include "game/cards/solver/TCVData.h"

namespace CardGame::Spider {

using Const::CardCommon::kSuits;
using Const::CardCommon::kValues;

// How many cards there are of each suit and value.
using Census = std::array<std::array<int, kValues>, kSuits>;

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
    for (const Card* card : pile.cards) touchable[card->suit][card->value] += card->canTouch;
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

}  // namespace CardGame::Spider

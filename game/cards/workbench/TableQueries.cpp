// What the wand's planners, and whoever works on the solver, ask of a table.
#include <bitset>

#include "game/cards/model/Table.h"
#include "game/cards/solver/Runs.h"
#include "game/cards/workbench/CardGroup.h"

namespace CardGame::Spider {

using Const::CardCommon::kValues;

// --- As text

std::string Table::GenSid_Debug() {
  std::string text = GenSid();
  text.resize(text.rfind(',') + 1);  // without the card numbers
  const auto describe = [&](const Pile& pile, bool withNumbers) {
    text += '[';
    for (const Card* card : pile.cards) {
      if (!withNumbers) text += card->canTouch ? ' ' : card->faceUp ? '!' : '#';
      text += std::string(engine::NameOf(card->suit)) + std::string(engine::NameOf(card->value));
      if (withNumbers) text += std::to_string(card->cardID);
      text += '|';
    }
    text += "]\n";
  };
  text += "\ntableau:";
  for (const Pile& pile : tableau.piles) describe(pile, false);
  text += "\nhand:";
  for (const Pile& pile : hand.piles) describe(pile, true);
  text += "testPile:";
  describe(testPile, false);
  return text + '\n';
}

// --- Neighbours

bool Table::IsNextValueCard(CardNode node) {
  const CardNode below = node.Below();
  return node && below && node->faceUp && below->faceUp && node->value + 1 == below->value;
}

bool Table::IsSwitchableCard(CardNode selfNode, CardNode targetNode) {
  const CardNode below = targetNode.Below();
  return selfNode && below && selfNode->suit == below->suit && selfNode->value + 1 == below->value;
}

int Table::GetCardIndex(const Card* card) const {
  const auto find = [card](const auto& piles) {
    for (const Pile& pile : piles) {
      if (const int height = pile.GetIndexOf(card); height >= 0) return height;
    }
    return -1;
  };
  const int height = find(tableau.piles);
  return height >= 0 ? height : find(hand.piles);
}

std::vector<Card*> Table::GetOverCard(const Card* card) {
  std::vector<Card*> over;
  const CardNode self = CardNode::Of(card);
  if (!self) return over;
  for (CardNode node = CardNode::Top(*self.pile); node != self; node = node.Below()) over.push_back(node.Get());
  return over;
}

// --- Lists

// From the first pile to the last, each from the bottom up.
template <class Test>
static std::vector<Card*> ListCards(const Tableau& tableau, Test test) {
  std::vector<Card*> list;
  for (const Pile& pile : tableau.piles) {
    std::copy_if(pile.cards.begin(), pile.cards.end(), std::back_inserter(list), test);
  }
  return list;
}

static std::vector<Card*> Mark(std::vector<Card*> cards, ECardSortValue value) {
  for (Card* card : cards) card->eSortValue = value;
  return cards;
}

std::vector<Card*> Table::GetFaceUpCardList() const {
  return ListCards(tableau, [](const Card* card) { return card->faceUp; });
}

std::vector<Card*> Table::GetActiveCardList() const {
  return Mark(ListCards(tableau, [](const Card* card) { return card->canTouch; }), ECardSortValue::Active);
}

std::vector<Card*> Table::GetDarkCardList() const {
  return Mark(ListCards(tableau, [](const Card* card) { return card->faceUp && !card->canTouch; }),
              ECardSortValue::Dark);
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

std::vector<Card*> Table::GetSearched(ESearchCardType eSearchType) const {
  return eSearchType == ESearchCardType::FaceUp ? GetFaceUpCardList() : GetActiveCardList();
}

std::vector<Card::Value> Table::GetMissingCardList(Card::Suit suit, ESearchCardType eSearchType) const {
  std::bitset<kValues> present;
  for (const Card* card : GetSearched(eSearchType)) {
    if (card->suit == suit) present.set(card->value);
  }
  std::vector<Card::Value> missing;
  if (present.none()) return missing;
  for (int value = 0; value < kValues; ++value) {
    if (!present[value]) missing.push_back(static_cast<Card::Value>(value));
  }
  return missing;
}

bool Table::IsMisstingCard(Card::Value value, ESearchCardType eSearchType) const {
  const std::vector<Card*> cards = GetSearched(eSearchType);
  return std::none_of(cards.begin(), cards.end(), [value](const Card* card) { return card->value == value; });
}

// --- Runs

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

int Table::GetCoverCards(const Card* card, std::vector<Card*>& coverCards) {
  coverCards.clear();
  const CardNode self = CardNode::Of(card);
  if (!self) return -1;
  int found = -1;
  int number = 0;
  std::vector<Card*> top;
  ForEachRun(*self.pile, [&](int low, int count) {
    const int high = low + count - 1;
    for (int height = high; number == 0 && height > low; --height) top.push_back(self.pile->GetCardAtIndex(height));
    if (self.height > low && self.height <= high) found = number;
    ++number;
  });
  if (found == 1) coverCards = std::move(top);
  return found;
}

std::vector<CardGroup> Table::GetActiveCardGroups() const {
  std::vector<CardGroup> groups;
  for (const Pile& pile : tableau.piles) {
    CardGroup group;
    for (CardNode node = CardNode::Top(pile); node; node = node.Below()) {
      if (node->canTouch) group.AddCard(node);
    }
    if (!group.cardList.empty()) groups.push_back(std::move(group));
  }
  return groups;
}

// --- Marks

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

}  // namespace CardGame::Spider

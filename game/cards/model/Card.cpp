#include "game/cards/model/Card.h"

#include "game/cards/Const.h"
#include "game/cards/RoundHost.h"
#include "game/cards/model/Pile.h"

namespace CardGame {

using namespace Const::CardCommon;

static const char* RankLetter(Card::Value value) {
  static const char* const kLetters[] = {"A", "2", "3", "4", "5", "6", "7", "8", "9", "X", "J", "Q", "K"};
  return kLetters[value];
}

int Card::Rules::GetPreSameSuitCardIndex(int cardIndex) {
  return cardIndex % kValues == VA ? kNoneCardIndex : cardIndex - 1;
}

int Card::Rules::GetNextSameSuitCardIndex(int cardIndex) {
  return cardIndex % kValues == VK ? kNoneCardIndex : cardIndex + 1;
}

std::span<const int> Card::Rules::GetSameValueDifferentColorCardIndex(int cardIndex) {
  static constexpr auto kTable = [] {
    std::array<std::array<int, 2>, kCards> table{};
    for (int i = 0; i < kCards; ++i) {
      const int suit = i / kValues;
      table[i] = {(suit + 1) % kSuits * kValues + i % kValues, (suit + 3) % kSuits * kValues + i % kValues};
    }
    return table;
  }();
  if (cardIndex == kNoneCardIndex) return {};
  return kTable[static_cast<std::size_t>(cardIndex)];
}

std::span<const int> Card::Rules::GetPreDifferentColorCardIndex(int cardIndex) {
  return GetSameValueDifferentColorCardIndex(GetPreSameSuitCardIndex(cardIndex));
}

std::span<const int> Card::Rules::GetNextDifferentColorCardIndex(int cardIndex) {
  return GetSameValueDifferentColorCardIndex(GetNextSameSuitCardIndex(cardIndex));
}

std::string Card::GetDescription() const {
  static const char* const kSymbols[] = {"♠", "♥", "♣", "♦"};
  return std::string(kSymbols[suit]) + RankLetter(value);
}

std::string Card::GetDescription2() const { return "C_" + std::to_string(suit + 1) + "_" + RankLetter(value); }

std::string Card::GetDescription3() const {
  switch (value) {
    case V10:
      return "10";
    case VJ:
      return "Jack";
    case VQ:
      return "Queen";
    case VK:
      return "King";
    default:
      return RankLetter(value);
  }
}

std::string Card::GetDesc3() const {
  return value > V10 ? Spider::RoundHost::S().Translate(GetDescription3()) : GetDescription3();
}

std::string Card::LogStr() const {
  return "pile.index = " + std::to_string(pile ? pile->index : -1) + " suit = " + std::string(engine::NameOf(suit)) +
         " value = " + std::string(engine::NameOf(value)) + " deepCount = " + std::to_string(deepCount) +
         " deepIndex = " + std::to_string(deepIndex) + " iGroupCount = " + std::to_string(iGroupCount);
}

}  // namespace CardGame

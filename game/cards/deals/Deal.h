#pragma once
#include <bitset>
#include <cstdint>
#include <span>

#include "game/cards/Const.h"

namespace CardGame {

// Whether these are the card numbers from 0 on, each once, in whatever order.
template <int kCards>
bool IsWholeDeck(std::span<const std::uint8_t> datas) {
  std::bitset<256> seen;
  for (const std::uint8_t card : datas) seen.set(card);
  return datas.size() == kCards && seen.count() == kCards && !(seen >> kCards).any();
}

namespace Spider {
inline bool IsDeal(std::span<const std::uint8_t> datas) { return IsWholeDeck<Const::Spider::kCards>(datas); }
}  // namespace Spider

namespace Solitaire {
inline bool IsDeal(std::span<const std::uint8_t> datas) { return IsWholeDeck<Const::CardCommon::kCards>(datas); }
}  // namespace Solitaire

}  // namespace CardGame

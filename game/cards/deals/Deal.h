#pragma once
#include <bitset>
#include <cstdint>
#include <span>

#include "game/cards/Const.h"

namespace CardGame::Spider {

// Whether these are the card numbers 0 to 103, each once, in whatever order.
inline bool IsDeal(std::span<const std::uint8_t> datas) {
  std::bitset<256> seen;
  for (const std::uint8_t card : datas) seen.set(card);
  return datas.size() == Const::Spider::kCards && seen.count() == Const::Spider::kCards &&
         !(seen >> Const::Spider::kCards).any();
}

}  // namespace CardGame::Spider

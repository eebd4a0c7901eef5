#pragma once
#include <array>
#include <string_view>
#include <vector>

#include "game/cards/deals/BuiltinRound.h"

namespace CardGame {

// The prepared deals in the form that they had before seeds named them: each line holds a deal, its card numbers
// counted from 1, and the steps in which it was won. Missing lists stay empty.
struct OldDeals {
  static OldDeals Load();
  // Throws engine::Error when the line isn't a deal.
  static BuiltinRound ReadLine(std::string_view line);

  std::array<std::vector<BuiltinRound>, 4> oneSuit;  // by difficulty
  std::array<std::vector<BuiltinRound>, 4> threeSuits;
  std::vector<BuiltinRound> challengeRounds;
  std::vector<BuiltinRound> newPlayerRounds;
  std::vector<BuiltinRound> newPlayerRoundsTestV2;
  std::vector<BuiltinRound> classicWinRounds;
  std::array<int, 3> classicWinRoundStepNums{};  // of these, the deals won in fewer than 106, 116 and 126 steps
};

}  // namespace CardGame

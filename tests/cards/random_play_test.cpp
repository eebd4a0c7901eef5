#include <gtest/gtest.h>

#include "tests/cards/RandomPlayer.h"

namespace CardGame::Spider {
namespace {

// Whole games of random moves, every third one taken back. MOVES=1000000 makes it a long one.
TEST(RandomPlay, KeepsTheTableSound) {
  const char* wish = std::getenv("MOVES");
  const int moves = wish ? std::atoi(wish) : 20'000;
  RandomPlayer player(7);
  while (player.GetMoves() < moves) {
    player.PlayOn();
    ASSERT_EQ(player.FindFault(), "") << "after " << player.GetMoves() << " moves";
  }
}

}  // namespace
}  // namespace CardGame::Spider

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
    if (player.GetMoves() % 50 != 0) continue;
    const bool stuck = player.GetRound().GetStatus() == Round::Status::Failed;
    ASSERT_EQ(stuck, player.GetRound().HintMoves().empty()) << player.GetRound().GetTable()->Serialize();
  }
}

}  // namespace
}  // namespace CardGame::Spider

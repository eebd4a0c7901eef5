#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "tests/klondike/RandomPlayer.h"

namespace CardGame::Solitaire {
namespace {

// Whole games of random moves, every third one taken back, each taken back to its deal at the end. GAMES=100000 makes
// it a long one.
TEST(KlondikeRandomGames, StaySound) {
  const char* wish = std::getenv("GAMES");
  const int games = wish ? std::atoi(wish) : 100;
  engine::Random::Seed(5);
  RandomPlayer player(7);
  while (player.GetGames() <= games) {
    player.PlayOn();
    ASSERT_EQ(player.FindFault(), "") << "in game " << player.GetGames();
  }
  EXPECT_GT(player.GetWins(), 0);
}

}  // namespace
}  // namespace CardGame::Solitaire

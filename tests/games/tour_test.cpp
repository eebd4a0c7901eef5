// Every game that brings coins, played in the real program, upright and wide. Leaves pictures.
#include <filesystem>

#include "tests/dialogs/PreparedGame.h"

class GamesTour : public testing::TestWithParam<const char*> {};

TEST_P(GamesTour, PlaysThemAll) {
  const PreparedGame game({{"Player_coins", 100},
                           {"Player_totalWinCount", 4},
                           {"Player_totalPlayCount", 5},
                           {"FirstStepGuidePassed", 1},
                           {"FirstLevelGuidePassed", 1}});
  const auto folder = std::filesystem::path(__FILE__).parent_path();
  std::string script = engine::ReadDiskFile(folder / "tour.txt").value();
  for (std::size_t at = 0; (at = script.find("games_", at)) != script.npos; at += 6) {
    script.insert(at, std::string(GetParam()) + "_");
    at += std::string(GetParam()).size() + 1;
  }
  const bool isWide = GetParam() == std::string("wide");
  game.Play((isWide ? "size 1366 768\nwait 0.3\n" : "") + script);
  EXPECT_EQ(game.Get("AdInfo_todayFlipCardCount"), 1);
  EXPECT_EQ(game.Get("AdInfo_todayLuckySpinCount"), 1);
  // A free turn, one after a break, a card, the shop's wheel, and a break.
  EXPECT_GE(game.Get("Player_coins"), 100 + 5 + 110 + 25 + 50 + 100);
}

INSTANTIATE_TEST_SUITE_P(Windows, GamesTour, testing::Values("upright", "wide"),
                         [](const auto& info) { return std::string(info.param); });

#include <numeric>

#include "game/daily/chests/TaskStarChest.h"
#include "tests/daily/DailyTest.h"

class StarChestTest : public DailyTest {};

TEST_F(StarChestTest, EachWantsMoreStarsAndPaysWhatItShows) {
  Start({2026, 3, 1, 12});
  auto& task = *TaskStarChest::S();
  UI_B::GameMgr::S()->SetCurGameType(UI_B::GameMgr::GameType::Normal);
  int coins = 0;
  for (const int stars : {2, 3, 4, 5, 5, 6, 6, 7, 7, 8, 9, 9, 9}) {
    for (int win = 1; win <= stars; ++win) {
      EXPECT_FALSE(task.IsFull());
      task.OpenOnce();  // opens nothing yet
      task.OnGameWin();
      EXPECT_EQ(task.realStars, win);
      EXPECT_EQ(task.displayedStars, win - 1);
    }
    task.OnGameWin();
    EXPECT_EQ(task.GetNeedStars(), 0) << "a full one takes no more";
    task.OpenOnce();
    const auto& piles = task.GetRewardInfos();
    const int sum = std::accumulate(piles.begin(), piles.end(), 0);
    EXPECT_THAT(piles, testing::AllOf(testing::SizeIs(3), testing::Each(testing::Ge(3))));
    EXPECT_THAT(sum, testing::AllOf(testing::Ge(10), testing::Le(19)));
    EXPECT_EQ(GetCoins(), coins += sum);
  }
}

#include <numeric>

#include "game/daily/chests/TaskStarChest.h"
#include "game/themes/items/ThemeItem.h"
#include "tests/daily/DailyTest.h"

class StarChestTest : public DailyTest {};

TEST_F(StarChestTest, EachWantsMoreStarsAndPaysWhatItShows) {
  Start({2026, 3, 1, 12});
  auto& task = *TaskStarChest::S();
  UI_B::GameMgr::S()->SetCurGameType(UI_B::GameMgr::GameType::Normal);
  int coins = 0;
  int chest = 0;
  int withoutItem = 0;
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
    const auto& rewards = task.GetRewardInfos();
    const int sum = std::accumulate(rewards.begin(), rewards.end(), 0,
                                    [](int all, const auto& reward) { return all + reward.coins; });
    const auto items = std::count_if(rewards.begin(), rewards.end(), [](const auto& one) { return bool(one.item); });
    EXPECT_EQ(rewards.size(), 3u);
    EXPECT_THAT(sum, testing::AllOf(testing::Ge(10), testing::Le(19)));
    for (const auto& reward : rewards) EXPECT_EQ(reward.coins == 0, bool(reward.item));
    withoutItem = items > 0 ? 0 : withoutItem + 1;
    EXPECT_LT(withoutItem, chest < 2 ? 1 : chest < 6 ? 2 : chest < 11 ? 3 : 4);
    EXPECT_LE(items, chest == 0 ? 2 : 1);
    ++chest;
    EXPECT_EQ(GetCoins(), coins += sum);
  }
}

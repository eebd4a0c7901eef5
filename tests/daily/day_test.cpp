// What a day brings, in the real program: a gift, a challenge with its medal, and the goals that it reaches. Leaves
// pictures of it.
#include "tests/dialogs/PreparedGame.h"

TEST(Day, BringsWhatItShows) {
  const PreparedGame game({{"FirstStepGuidePassed", 1}, {"FirstLevelGuidePassed", 1}}, "1-2-0,2-0-0,3-0-0");
  game.Play(R"(
    tap Play
    wait 2
    picture pictures/day_home.png
    tap SignIn
    wait 5
    picture pictures/day_gift.png
    tap Panel/Reveal/Multiply
    wait 1
    tap Panel/Reveal/Claim
    wait 4
    tap Daily/Challenge
    wait 1.5
    tap DailyChallengeDialog/Panel/Day/Play
    wait 9
    tap TestWin
    wait 8
    picture pictures/day_medal.png
    wait 18
    tap DailyGoalRewardDialog/Panel/Done
    wait 7
    tap DailyGoalRewardDialog/Panel/Done
    wait 7
    picture pictures/day_goals.png
    tap DailyGoalRewardDialog/Panel/Done
    wait 9
    tap ResultDialog/Panel/Body/Buttons/Done
    wait 4
    picture pictures/day_calendar.png
    tap DailyChallengeDialog/Panel/Head/Close
    wait 5
)");
  EXPECT_EQ(game.Get("Player_coins"), 5 * 40 + 25 + 50 + 100 + 150);
  EXPECT_EQ(game.Get("Task_6_allTimeMedal"), 1);
  EXPECT_EQ(game.Get("Task_8_RealStars"), 1);
}

#include "game/tasks/update/TaskUpdateBonus.h"
#include "phone/calls/NativeCalls.h"
#include "tests/daily/DailyTest.h"

using UI_B::UIDialogName;

class UpdateTest : public DailyTest {
 protected:
  static inline std::string installed;
  const phone::StandIn m_version{"com.quillon.bruvo.template.KQJni", "getAppVersion", [] { return installed; }};
};

TEST_F(UpdateTest, ANewerVersionBringsCoinsOnce) {
  struct {
    const char *last, *installed;
    int wins;
    bool isUpgrade;
    const char* then;
  } cases[] = {{"", "2.3.0", 0, false, "2.3.0"},  // a new player
               {"", "2.3.0", 1, true, "2.3.0"},
               {"2.3.0", "2.3.1", 0, true, "2.3.1"},
               {"2.4.0", "2.3.1", 5, false, "2.4.0"},
               {"2.3.0", "beta", 5, false, "2.3.0"}};
  for (const auto& each : cases) {
    engine::KeyStore::Game().DeleteAll();
    UI_B::DataMgr::S()->player->totalWinCount = each.wins;
    TasksMgr::SetTaskSettingString(TaskID::UpdateBonus, "LastVersion", each.last, false, true);
    installed = each.installed;
    for (const bool isFirstStart : {true, false}) {
      Start({2026, 3, 7, 18});
      TaskUpdateBonus& task = *TaskUpdateBonus::S();
      EXPECT_EQ(task.GetSettingString("LastVersion"), each.then);
      EXPECT_EQ(task.HasAppLaunchNotificationUI(), each.isUpgrade && isFirstStart) << each.last << installed;
      if (!task.HasAppLaunchNotificationUI()) continue;
      int closed = 0;
      task.ShowAppLaunchNotificationUI([&closed] { ++closed; });
      Wait(0.5);
      EXPECT_EQ(GetCoins(), 150);
      UI_B::UIMgr::S()->CloseLastOpenDialog();
      EXPECT_TRUE(Tap(UIDialogName::UpdateBonusDialog, "Panel/Claim")) << "the only way out";
      EXPECT_EQ(closed, 1);
      Wait(0.1);
    }
  }
}

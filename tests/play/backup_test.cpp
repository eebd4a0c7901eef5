// Two machines with one backup folder, played through the real program. Leaves pictures of all that is asked and told.
#include <chrono>
#include <filesystem>
#include <fstream>
#include <random>
#include <regex>

#include "engine/core/Json.h"
#include "tests/dialogs/PreparedGame.h"

namespace {

using Text = std::string;

class Backup : public testing::Test {
 protected:
  // The end of the settings, where profiles are.
  const Text m_settings = R"(
    until Tools/Settings Done Claim Finish NotNow Close
    wait 4
    until Tools/Settings Done Claim Finish NotNow Close
    tap Tools/Settings
    wait 1
    drag 270 750 270 100
    wait 1
    drag 270 750 270 100
    wait 1
  )";
  const Text m_profile = R"(
    tap Account/Save
    wait 1
  )";
  const Text m_win = R"(
    until Bar/TestWin Done Claim Finish NotNow Close
    wait 4
    until Bar/TestWin Done Claim Finish NotNow Close
    tap Bar/TestWin
    wait 3
    until TestWin Done Claim Finish NotNow Close
  )";

  // "show NAME" leaves two pictures, one of them wide.
  void Play(const PreparedGame& machine, const Text& script, const Text& options = "") const {
    machine.Play(std::regex_replace(script, m_show,
                                    "picture pictures/backup_$1.png\nsize 1366 768\nwait 0.1\n"
                                    "picture pictures/backup_$1_wide.png\nsize 540 960\nwait 0.1"),
                 "en", GetOptions() + options);
  }
  Text GetOptions() const { return "--backup " + m_folder.Path() + " "; }
  // The wins in the newest snapshot, whosever it is.
  int FindNewest() const {
    int newest = 0;
    int wins = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(m_folder.Path())) {
      const int number = std::atoi(file.path().filename().c_str());
      if (!file.is_regular_file() || number <= newest) continue;
      std::ifstream lines(file.path());
      Text snapshot;  // behind a line with its check sum
      std::getline(std::getline(lines, snapshot), snapshot);
      const auto values = engine::Parse(snapshot);
      newest = number;
      wins = 0;
      if (const auto* count = engine::FindMember(*values, "Player_totalWinCount")) engine::FromJson(*count, wins);
    }
    return wins;
  }
  Text WithoutPictures(const Text& script) const { return std::regex_replace(script, m_show, ""); }
  static int GetWins(const PreparedGame& machine) { return machine.Get("Player_totalWinCount"); }

  const std::regex m_show{"show (\\w+)"};
  const PreparedGame::Player m_known{
      {"GameInfo_bSettingRoll", 0}, {"FirstStepGuidePassed", 1}, {"FirstLevelGuidePassed", 1}};
  const PreparedGame m_here{m_known};
  const PreparedGame m_there{m_known};
  const TempFolder m_folder;
};

TEST_F(Backup, BringsProgressFromOneMachineToTheOther) {
  const Text openProfile = m_settings + m_profile;
  const Text confirm = "tap CloudBackUp_DataConfirmDialog/Panel/Confirm\n";

  // A win, a profile for it, and another win, which is saved at the end.
  Play(m_here, m_win + R"(
    wait 4
    tap Tools/Play
    wait 2
    show home
    key Escape
    wait 1
  )" + openProfile +
                   R"(
    show none
    tap Panel/SignIn
    wait Panel/Card
    tap Panel/Card
    type Ann
    wait 0.3
    show name
    tap Panel/New
    wait 0.1
    show waiting
    wait 0.3
    show open
    wait 3
    key Escape
  )" + m_win);
  EXPECT_EQ(GetWins(m_here), 2);

  // The other machine finds it, and adds a third.
  Play(m_there, openProfile + R"(
    tap Panel/SignIn
    wait Names/ProfileRow
    wait 0.5
    show names
    tap Names/ProfileRow
    wait 12
  )" + m_win);
  EXPECT_EQ(GetWins(m_there), 3);

  // The first one hears of it at its next start.
  const Text takeBackup = R"(
    wait Panel/Cloud
    wait 1
    show choice
    tap Panel/Cloud
    wait 0.3
    show chosen
    tap Panel/Confirm
    wait 1
    show confirm
  )" + confirm;
  Play(m_here, takeBackup + m_win);
  EXPECT_EQ(GetWins(m_here), 4);

  // Kept as it is, the progress here replaces the other; without the profile, the guest is back.
  Play(m_there, R"(
    wait Panel/Local
    tap Panel/Local
    wait 0.3
    tap Panel/Confirm
    wait 1
  )" + confirm + openProfile +
                    R"(
    show saved
    tap Panel/SignOut
    wait 12
  )");
  EXPECT_EQ(GetWins(m_there), -1);

  const Text deleteProfile = m_settings + R"(
    show settings
    tap Account/Delete
    wait 1
    show delete_1
    tap Step1/Delete
    wait 0.5
    show delete_2
    tap Step2/Field
    type DELETE
    wait 0.3
    tap Step2/Delete
    wait 1
    show delete_3
    tap Step3/Quit
  )";
  Play(m_here, WithoutPictures(takeBackup) + deleteProfile);
  EXPECT_EQ(GetWins(m_here), 3);
  Play(m_here, openProfile + R"(
    show deleting
    tap Panel/Cancel
    wait 2
  )" + "key Escape\nwait 1\n" +
                   WithoutPictures(deleteProfile));
  EXPECT_EQ(GetWins(m_here), 3);
  Play(m_here, openProfile + R"(
    show gone
    tap Panel/Quit
    wait 12
  )",
       "--date '2030-06-30 20:15'");
  EXPECT_EQ(GetWins(m_here), 1);
}

// Somebody plays now here, now there, comes and goes, and the power fails again and again. What he has won under his
// profile is always there on one of the machines or in the folder, and what he has won without it on its machine.
//
//   KILLS=200 SEED=1 ./test_play --gtest_filter='Backup.*Killed*'
TEST_F(Backup, LosesNothingWhereverTheGameIsKilled) {
  const auto ask = [](const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
  };
  std::mt19937 random(static_cast<unsigned>(ask("SEED", 1)));
  const auto draw = [&random](int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); };

  const Text signIn = m_settings + m_profile + "tap Panel/SignIn\nwait Names/ProfileRow\ntap Names/ProfileRow\n";
  const auto begin = std::chrono::steady_clock::now();
  Play(
      m_here,
      m_win + m_settings + m_profile +
          "tap Panel/SignIn\nwait Panel/Card\ntap Panel/Card\ntype Ann\nwait 0.3\ntap Panel/New\nwait 1\nkey Escape\n" +
          m_win);
  const std::chrono::duration<double> session = std::chrono::steady_clock::now() - begin;

  struct Machine {
    const PreparedGame& game;
    int guest = 0;  // what was last seen of him there
  } machines[]{{m_here}, {m_there}};
  int profile = 0;
  int killed = 0;
  const int kills = ask("KILLS", 5);
  for (int round = 0; killed < kills && !HasFailure(); ++round) {
    const PreparedGame& game = machines[draw(2)].game;
    // He goes on with what is worth more.
    const char* better = FindNewest() > GetWins(game) ? "Cloud" : "Local";
    Text script = "until TestWin Confirm " + Text(better) + " Done Claim Finish NotNow Close\n";
    const bool hasProfile = !game.GetText("CloudBackupSocialUserCacheKey").empty();
    for (int i = draw(3); i > 0; --i) script += m_win;
    if (!hasProfile) script += signIn + m_win;
    if (hasProfile && draw(2) == 0)
      script += m_settings + m_profile + (draw(2) == 0 ? "tap Panel/SignOut\n" + m_win : "");
    killed += game.PlayAndKill(session.count() * draw(2000) / 1000, script, GetOptions());

    int best = FindNewest();
    for (Machine& machine : machines) {
      const int wins = std::max(GetWins(machine.game), 0);
      if (machine.game.Get("CloudBackupProgressUidCacheKey") > 0) {
        best = std::max(best, wins);
      } else {
        EXPECT_GE(wins, machine.guest) << "round " << round;
        machine.guest = wins;
      }
    }
    EXPECT_GE(best, profile) << "round " << round << "\n" << script;
    profile = best;
  }
  std::printf("killed %d times in %.1f s sessions; %d wins in the profile, %d and %d without it\n", killed,
              session.count(), profile, machines[0].guest, machines[1].guest);
}

}  // namespace

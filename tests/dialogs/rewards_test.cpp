// Coins that come and go, in the real program: prepared players, played by scripts.
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/storage/DiskFile.h"
#include "engine/storage/Files.h"
#include "engine/storage/KeyStore.h"
#include "tests/engine/TempFolder.h"

namespace {

constexpr const char* kWait = "wait 8\n";

// How many coins a player has after a script, who began with so many.
int CoinsAfter(int coins, const std::string& script) {
  const TempFolder folder;
  const auto open = [&folder] {
    engine::Files::Open(folder.Path("data"));
    return std::make_unique<engine::KeyStore>("settings");
  };
  {
    const auto store = open();
    store->SetInt("Player_coins", coins);
    store->SetInt("Player_totalWinCount", 2);
    store->SetInt("Player_totalPlayCount", 2);
    store->SetInt("Player_failedTimes", 1);  // knows the wand
    store->SetInt("AdInfo_firstOfMagicNormal", 0);
    store->SetInt("FirstStepGuidePassed", 1);
    store->SetInt("FirstLevelGuidePassed", 1);
    store->Save();
  }
  engine::Files::Close();
  engine::ReplaceDiskFile(folder.Path("script"), kWait + script + "wait 3\nquit\n");
  const std::string run =
      "./spider --fast --seed 3 --scene loading --size 1080x1920 --switch TestWin --date \"2030-05-06 20:15\" --data " +
      folder.Path("data") + " --script " + folder.Path("script");
  EXPECT_EQ(std::system(run.c_str()), 0) << script;
  const int left = open()->GetInt("Player_coins", -1);
  engine::Files::Close();
  return left;
}

TEST(Rewards, TheWandTakesItsCoinsOnceItHasWorked) {
  const std::string offer = "tap Tools/Magic\nwait 1\n";
  EXPECT_EQ(CoinsAfter(250, offer + "tap Panel/Head/Close\nwait 5\n"), 250);
  EXPECT_EQ(CoinsAfter(250, offer + "tap Panel/Video\nwait 12\n"), 250);
}

TEST(Rewards, AWinPaysSevenfoldAfterAShortBreak) {
  const std::string win = "tap Bar/TestWin\nwait 12\n";
  const std::string done = "tap Buttons/Done\nwait 4\n";
  EXPECT_EQ(CoinsAfter(10, win + done), 10 + 25);
  EXPECT_EQ(CoinsAfter(10, win + "tap Buttons/Multiply\nwait 12\n" + done), 10 + 7 * 25);
  EXPECT_EQ(CoinsAfter(10, win + "tap Buttons/Multiply\nwait 2\ntap Leave\nwait 2\n" + done), 10 + 25);
}

TEST(Rewards, ThePausePanelPaysForAShortBreakOnly) {
  const std::string comeBack = "away 5\nwait 1\n";
  EXPECT_EQ(CoinsAfter(10, comeBack + "tap Start\nwait 1\n"), 10);
  EXPECT_EQ(CoinsAfter(10, comeBack + "tap Offer/Ready\nwait 12\ntap Result/Panel/Done\nwait 1\ntap Start\n"),
            10 + 100);
  EXPECT_EQ(CoinsAfter(10, comeBack + "tap Offer/Ready\nwait 2\ntap Leave\nwait 2\ntap Start\n"), 10);
}

}  // namespace

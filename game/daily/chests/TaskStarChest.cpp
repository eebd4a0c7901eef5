#include "game/daily/chests/TaskStarChest.h"

#include <algorithm>
#include <numeric>

#include "engine/core/Random.h"
#include "game/daily/challenge/TaskDailyChallenge.h"
#include "game/daily/chests/StarChestDialog.h"
#include "game/daily/chests/WinRewardDialog.h"
#include "game/data/DataMgr.h"
#include "game/data/Player.h"
#include "game/data/TAEvents.h"
#include "game/shell/flow/GameMgr.h"

using engine::Random;
using UI_B::GameMgr;

TASK(TaskStarChest)

// For each chest; the last one goes on for ever.
static constexpr std::array kStarChestOpenRequires{2, 3, 4, 5, 5, 6, 6, 7, 7, 8, 9};
static constexpr int kPiles = 3;
static constexpr int kMinCoinsOfOneChest = 3;  // in a pile
static constexpr int kMinCoinsOfReward = 10;
static constexpr int kMaxCoinsOfReward = 20;  // there is one less at most

TaskStarChest::TaskStarChest() {
  taskId = TaskID::StarChest;
  taskName = "StarChest";
  taskAppLaunchPriority = TaskAppLaunchPriority::StarChest;
  taskGameWinPriority = TaskGameWinPriority::StarChest;
}

std::string TaskStarChest::KeyOf(std::string_view name) {
  return TasksMgr::GetSettingRealKey(TaskID::StarChest, name, false);
}

int TaskStarChest::GetTargetStars() const {
  const auto last = static_cast<int>(kStarChestOpenRequires.size()) - 1;
  return kStarChestOpenRequires[static_cast<std::size_t>(std::clamp(openStarChestCount.Get(), 0, last))];
}

bool TaskStarChest::HasGameWinNotificationUI() { return GameMgr::S()->GetCurGameType() != GameMgr::GameType::Events; }

void TaskStarChest::OnGameWin() {
  if (!HasGameWinNotificationUI() || IsFull()) return;
  displayedStars = realStars;
  ++realStars;
  m_bChallenge = TaskDailyChallenge::S()->IsChallengeGame();
}

void TaskStarChest::OpenOnce() {
  if (!IsFull()) return;
  m_rewardInfos.assign(kPiles, kMinCoinsOfOneChest);
  const int coins = Random::Range(kMinCoinsOfReward, kMaxCoinsOfReward);
  for (int i = kPiles * kMinCoinsOfOneChest; i < coins; ++i) {
    ++m_rewardInfos[static_cast<std::size_t>(Random::Range(0, kPiles))];
  }
  UI_B::Player& player = *UI_B::DataMgr::S()->player;
  player.coins += coins;
  realStars = 0;
  displayedStars = 0;
  ++openStarChestCount;
  UI_B::TAData::Event::box_open opened;
  opened.stage_id = std::to_string(player.totalWinCount + 1);
  UI_B::TAData::Event::Send(opened);
}

// A chest that was full when the game ended.
void TaskStarChest::ShowAppLaunchNotificationUI(const TaskProcessFinishedCallback& finishedCallback) {
  OpenOnce();
  UI_B::StarChestDialog::Show({}, finishedCallback);
}

void TaskStarChest::ShowGameWinNotificationUI(const TaskProcessFinishedCallback& finishedCallback) {
  UI_B::WinRewardDialog::Show(finishedCallback);
}

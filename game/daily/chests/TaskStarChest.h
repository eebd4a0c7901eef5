#pragma once
#include <vector>

#include "game/data/Stored.h"
#include "game/tasks/BasicTask.h"

// Each win brings a star, and enough stars open a chest with coins. Every chest wants more of them than the last.
class TaskStarChest : public BasicTaskCreator<TaskStarChest> {
 public:
  TaskStarChest();

  void OnGameWin() override;
  bool HasAppLaunchNotificationUI() override { return IsFull(); }
  bool HasGameWinNotificationUI() override;
  void ShowAppLaunchNotificationUI(const TaskProcessFinishedCallback& finishedCallback) override;
  void ShowGameWinNotificationUI(const TaskProcessFinishedCallback& finishedCallback) override;

  Stored<int> realStars{KeyOf("RealStars")};
  Stored<int> displayedStars{KeyOf("DisplayedStars")};  // before the last win
  Stored<int> openStarChestCount{KeyOf("openStarChestCount")};
  int GetTargetStars() const;
  int GetNeedStars() const { return GetTargetStars() - realStars; }
  bool IsFull() const { return GetNeedStars() <= 0; }
  bool IsChallenge() const { return m_bChallenge; }  // the last win was one

  // Pays what a full chest holds, and begins the next one.
  void OpenOnce();
  // The last chest's piles of coins.
  const std::vector<int>& GetRewardInfos() const { return m_rewardInfos; }

 private:
  static std::string KeyOf(std::string_view name);

  std::vector<int> m_rewardInfos;
  bool m_bChallenge = false;
};

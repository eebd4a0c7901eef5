#pragma once
#include "engine/scene/Register.h"
#include "engine/scene/Template.h"
#include "game/cloud/backup/CloudBackupMgr.h"
#include "game/cloud/backup/ICustomLogicHelper.h"
#include "game/cloud/backup/UIHelperBase.h"
#include "game/framework/Utils.h"
#include "game/framework/settings/SettingMgr.h"
#include "game/framework/timers/Timer.h"
#include "game/framework/timers/TimerDriver.h"
#include "game/native/Platform.h"

// A game whose progress is a number of coins, for tests of what keeps it.
namespace cloud_test {

using CloudBackup::Runtime::CloudBackupMgr;
using CloudBackup::Runtime::EnumActionType;
using CloudBackup::Runtime::SettingMgr;
using Code = CloudBackup::Runtime::EnumCloudBackupErrorCode;

inline void SetCoins(int coins) { SettingMgr::Instance()->SetInt("Player_coins", coins, true); }
inline int GetCoins() { return SettingMgr::Instance()->GetInt("Player_coins"); }
inline int GetCoins(const PlayerBackupData& data) {
  const auto* coins = data.Find("Player_coins");
  return coins ? std::get<int>(coins->value.value().value) : 0;
}

struct Game : CloudBackup::Runtime::ICustomLogicHelper {
  bool IsSyncAvailable(const std::string& cloudVersion, const std::string& currentVersion) override {
    return Utils::ReadInt(currentVersion) >= Utils::ReadInt(cloudVersion);
  }
  std::string DescribeProgress() const override { return std::to_string(GetCoins()); }
  void RestartApp() override { ++restarts; }
  void ArchiveLocalPlayerData() override {}
  void ApplyArchivedLocalPlayerData() override {}
  void ChangeTaAccount() override {}

  static inline int restarts = 0;
};
COMPONENT(Game)

struct Dialogs : CloudBackup::Runtime::UIHelperBase {
  void ShowChoosePlayerDataUI(const PlayerBackupData& cloud, const PlayerBackupData& local,
                              engine::Callback<bool> callback) override {
    choose = callback;
    sides = {GetCoins(cloud), GetCoins(local)};
  }
  void ShowDialogUI(EnumActionType, Code, const std::string&) override {}
  void ShowLoadingBoxUI(EnumActionType, bool isShow) override { isWaiting = isShow; }

  static inline bool isWaiting = false;
  static inline engine::Callback<bool> choose;  // as long as the question is open
  static inline std::pair<int, int> sides;      // the cloud's coins and those here
};
COMPONENT(Dialogs)

inline CloudBackupMgr& Begin() {
  engine::Template::Keep("cloud/CloudBackup", engine::Template::FromText(R"(
      <Object><CloudBackup.Runtime.CloudBackupMgr/><cloud_test.Game/><cloud_test.Dialogs/></Object>)",
                                                                         "test.xml"));
  Platform::PlinthMessenger();
  Nubra::Timer::S()->StartMgr();
  Nubra::TimerDriver::S();
  CloudBackupMgr& backups = *CloudBackupMgr::Instance();
  backups.Init("device", "52", false);
  return backups;
}

}  // namespace cloud_test

#pragma once
#include "game/cloud/backup/UIHelperBase.h"

// Shows what the backups have to say and to ask, in the game's own dialogs.
class SpiderCloudBackupUIHelper : public CloudBackup::Runtime::UIHelperBase {
 public:
  void ShowChoosePlayerDataUI(const PlayerBackupData& cloudPlayerData, const PlayerBackupData& localPlayerData,
                              engine::Callback<bool> chooseDataCallback) override;
  void ShowDialogUI(CloudBackup::Runtime::EnumActionType actionType,
                    CloudBackup::Runtime::EnumCloudBackupErrorCode code, const std::string& errorMsg) override;
  void ShowLoadingBoxUI(CloudBackup::Runtime::EnumActionType actionType, bool isShow) override;
};

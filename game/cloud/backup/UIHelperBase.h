#pragma once
#include <string>

#include "engine/scene/Component.h"
#include "game/cloud/backup/CloudBackupTypes.h"

class PlayerBackupData;

namespace CloudBackup::Runtime {

// What the backups ask and tell the player, in the game's own dialogs. The game names its helper in the template
// cloud/CloudBackup.
class UIHelperBase : public engine::Component {
 public:
  // Calls back with whether the cloud's progress was chosen. Without a choice it never does, and both stay as they are.
  virtual void ShowChoosePlayerDataUI(const PlayerBackupData& cloudPlayerData, const PlayerBackupData& localPlayerData,
                                      engine::Callback<bool> chooseDataCallback) = 0;
  virtual void ShowDialogUI(EnumActionType actionType, EnumCloudBackupErrorCode cloudBackupErrorCode,
                            const std::string& errorMsg) = 0;
  // Hidden once for every request, also when it was never shown.
  virtual void ShowLoadingBoxUI(EnumActionType actionType, bool isShow) = 0;
};

}  // namespace CloudBackup::Runtime

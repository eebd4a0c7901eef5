#pragma once
#include <string>

#include "engine/scene/Component.h"

namespace CloudBackup::Runtime {

// What the backups must know of the game, and what the game does when its progress becomes another. The game names its
// helper in the template cloud/CloudBackup.
class ICustomLogicHelper : public engine::Component {
 public:
  // Whether this version of the game can read what another one has saved.
  virtual bool IsSyncAvailable(const std::string& cloudVersion, const std::string& currentVersion) = 0;
  // In a few words, what the player would miss on another device. Much else in a snapshot changes with every start.
  virtual std::string DescribeProgress() const = 0;
  // The settings have become others: everything that was read from them begins anew.
  virtual void RestartApp() = 0;
  virtual void ArchiveLocalPlayerData() = 0;        // the guest's progress was put aside
  virtual void ApplyArchivedLocalPlayerData() = 0;  // and is back
  virtual void ChangeTaAccount() = 0;               // the player has an account now
};

}  // namespace CloudBackup::Runtime

#pragma once
#include <vector>

#include "game/framework/settings/SettingValue.h"

// A snapshot of the player's settings, as it comes from the cloud or from a file: read as a whole and checked, so that
// it can be applied as a whole.
class PlayerBackupData {
 public:
  struct Setting {
    std::string name;
    std::optional<CloudBackup::Runtime::SettingValue> value;  // none: the player keeps what he has
  };

  // Throws engine::Error when anything in it is wrong.
  explicit PlayerBackupData(const engine::Json& snapshot);

  const std::vector<Setting>& GetBackupValues() const { return m_backupValues; }
  // None when the snapshot doesn't have it.
  const Setting* Find(std::string_view name) const;
  const std::string& GetDataVersion() const { return m_dataVersion; }
  const std::string& GetCreateTime() const { return m_createTime; }

 private:
  std::vector<Setting> m_backupValues;  // in the order of the snapshot's list
  std::string m_dataVersion;
  std::string m_createTime;
};

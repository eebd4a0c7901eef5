#include "game/framework/settings/PlayerBackupData.h"

#include <set>

#include "game/framework/Utils.h"
#include "game/framework/settings/Compression.h"

using namespace CloudBackup::Runtime;

static const engine::Json& MemberOf(const engine::Json& snapshot, const std::string& name) {
  const engine::Json* member = engine::FindMember(snapshot, name);
  if (!member) throw engine::Error("a snapshot lacks " + name);
  return *member;
}

static std::string TextOf(const engine::Json& snapshot, const std::string& name) {
  std::string text;
  engine::Read(MemberOf(snapshot, name), text);
  return text;
}

PlayerBackupData::PlayerBackupData(const engine::Json& snapshot) {
  const std::string list = CloudBackupUtility::Compression::Decompress(TextOf(snapshot, "BackupValuesTypesJsonKey"));
  if (list.empty()) return;
  std::set<std::string_view> names;
  for (const std::string_view entry : Utils::Split(list, ',')) {
    // Names may hold the separator too; those of types don't.
    const std::size_t end = entry.rfind('_');
    const auto type = end == entry.npos ? std::nullopt : TypeOfName(entry.substr(end + 1));
    if (!type || !names.insert(entry.substr(0, end)).second) {
      throw engine::Error("a snapshot's list is wrong at " + std::string(entry.substr(0, 80)));
    }
    std::string name(entry.substr(0, end));
    SettingValue value = ReadMember(MemberOf(snapshot, name), *type);
    m_backupValues.push_back({std::move(name), std::move(value)});
  }
  m_dataVersion = TextOf(snapshot, "DataVersionJsonKey");
  m_createTime = TextOf(snapshot, "DataCreateTimeJsonKey");
}

const SettingValue* PlayerBackupData::Find(std::string_view name) const {
  const auto at = std::find_if(m_backupValues.begin(), m_backupValues.end(),
                               [name](const Setting& setting) { return setting.name == name; });
  return at == m_backupValues.end() ? nullptr : &at->value;
}

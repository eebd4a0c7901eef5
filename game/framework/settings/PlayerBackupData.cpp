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

// The list's entries are name_type. Names may hold the separator too; those of types don't.
static std::pair<std::string, SettingType> ReadEntry(std::string_view entry) {
  const std::string key = "<color=#cf41f2>BruvoCloudBackup</color>  非法的缓存key:" + std::string(entry.substr(0, 80));
  const std::size_t end = entry.rfind('_');
  if (end == entry.npos) throw engine::Error(key + "，不包含'_'");
  const std::string_view typeName = entry.substr(end + 1);
  const auto type = TypeOfName(typeName);
  if (!type) throw engine::Error(key + "，没有" + std::string(typeName.substr(0, 80)) + "类型");
  return {std::string(entry.substr(0, end)), *type};
}

PlayerBackupData::PlayerBackupData(const engine::Json& snapshot) {
  const std::string list = CloudBackupUtility::Compression::Decompress(TextOf(snapshot, "BackupValuesTypesJsonKey"));
  if (list.empty()) return;
  std::set<std::string> names;
  for (const std::string_view entry : Utils::Split(list, ',')) {
    const auto [name, type] = ReadEntry(entry);
    if (!names.insert(name).second) throw engine::Error("缓存数据重复了:" + name);
    if (name.starts_with("CloudBackup")) continue;  // the module's own: no snapshot may bring them
    m_backupValues.push_back({name, ReadMember(MemberOf(snapshot, name), type)});
  }
  m_dataVersion = TextOf(snapshot, "DataVersionJsonKey");
  m_createTime = TextOf(snapshot, "DataCreateTimeJsonKey");
}

const PlayerBackupData::Setting* PlayerBackupData::Find(std::string_view name) const {
  const auto at = std::find_if(m_backupValues.begin(), m_backupValues.end(),
                               [name](const Setting& setting) { return setting.name == name; });
  return at == m_backupValues.end() ? nullptr : &*at;
}

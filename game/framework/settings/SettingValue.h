#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "engine/core/Json.h"

namespace CloudBackup::Runtime {

// The kinds of settings that travel in snapshots.
enum class SettingType { Int32, Single, String, Boolean, Object, DateTime };

// The names are stored: "System.Int32".
std::string_view TypeNameOf(SettingType type);
std::optional<SettingType> TypeOfName(std::string_view name);

struct SettingValue {
  SettingType type = SettingType::Int32;
  std::variant<int, float, bool, std::string> value;  // an object is its JSON text, a date that of Utils::WriteDate
};

// As a snapshot holds it. Reading throws engine::Error when the member can't be of that type; only what should be a
// real number and isn't gives none, and is then passed over.
void WriteMember(engine::Json& member, const SettingValue& value);
std::optional<SettingValue> ReadMember(const engine::Json& member, SettingType type);

}  // namespace CloudBackup::Runtime

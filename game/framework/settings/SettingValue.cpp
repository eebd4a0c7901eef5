#include "game/framework/settings/SettingValue.h"

#include <charconv>

namespace CloudBackup::Runtime {

static constexpr std::string_view kTypeNames[] = {"System.Int32", "System.Single", "System.String", "System.Boolean",
                                                  "System.Object"};

std::string_view TypeNameOf(SettingType type) { return kTypeNames[static_cast<std::size_t>(type)]; }

std::optional<SettingType> TypeOfName(std::string_view name) {
  const auto at = std::find(std::begin(kTypeNames), std::end(kTypeNames), name);
  if (at == std::end(kTypeNames)) return std::nullopt;
  return static_cast<SettingType>(at - std::begin(kTypeNames));
}

void WriteMember(engine::Json& member, const SettingValue& value) {
  if (const float* number = std::get_if<float>(&value.value)) {
    engine::Write(member, std::nearbyint(static_cast<double>(*number) * 1000) / 1000);
  } else {
    std::visit([&member](const auto& plain) { engine::ToJson(member, plain); }, value.value);
  }
}

// From a number, or from a text that is one.
static float ReadFloat(const engine::Json& member) {
  double number = 0;
  if (engine::KindOf(member) == engine::JsonKind::Text) {
    std::string text;
    engine::Read(member, text);
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || stop != end) throw engine::JsonError("expected a number");
  } else {
    engine::Read(member, number);
  }
  const auto narrow = static_cast<float>(number);
  if (!std::isfinite(narrow)) throw engine::JsonError("a number is out of range");
  return narrow;
}

SettingValue ReadMember(const engine::Json& member, SettingType type) {
  SettingValue value{type, {}};
  if (type == SettingType::Single) {
    value.value = ReadFloat(member);
  } else if (type == SettingType::Int32) {
    engine::FromJson(member, value.value.emplace<int>());
  } else if (type == SettingType::Boolean) {
    engine::FromJson(member, value.value.emplace<bool>());
  } else {
    engine::FromJson(member, value.value.emplace<std::string>());
    if (type == SettingType::Object) engine::Parse(std::get<std::string>(value.value));
  }
  return value;
}

}  // namespace CloudBackup::Runtime

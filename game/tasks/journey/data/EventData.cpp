#include "game/tasks/journey/data/EventData.h"

#include "game/framework/Utils.h"

static std::string ReadMember(const EventLangeuageInfo& text, std::string_view name) {
  const engine::Json* member = engine::FindMember(*text, name);
  std::string value;
  if (member && engine::KindOf(*member) == engine::JsonKind::Text) engine::Read(*member, value);
  return value;
}

std::string EventData::GetText(std::string_view key, std::string_view language) const {
  const std::string name = language == "Chinese (Traditional)" ? "traditional" : Utils::ToLower(std::string(language));
  for (const EventLangeuageInfo& text : langeuages) {
    if (ReadMember(text, "key") == key) return ReadMember(text, name);
  }
  return {};
}

#include "game/cards/round/ExtraInfo.h"

namespace CardGame {

engine::Json& ExtraInfo::Read() const {
  if (!m_facts) {
    m_facts.emplace();
    engine::MakeObject(**m_facts);
    try {
      engine::JsonValue stored = engine::Parse(m_text);
      if (engine::KindOf(*stored) == engine::JsonKind::Object) m_facts = std::move(stored);
    } catch (const engine::JsonError&) {
      // Nothing was stored, or nothing that can be read: start anew.
    }
  }
  return **m_facts;
}

std::optional<std::string> ExtraInfo::Get(std::string_view key) const {
  const engine::Json* value = engine::FindMember(Read(), key);
  if (!value || engine::KindOf(*value) == engine::JsonKind::Null) return std::nullopt;
  if (engine::KindOf(*value) != engine::JsonKind::Text) return engine::Dump(*value);
  std::string text;
  engine::Read(*value, text);
  return text;
}

void ExtraInfo::Set(std::string_view key, const std::string& value) {
  engine::Write(engine::Member(Read(), key), value);
  m_text = engine::Dump(Read());
}

}  // namespace CardGame

#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Json.h"

namespace CardGame {

// Text facts about a deal, which a round keeps as a JSON object in one text of its record.
class ExtraInfo {
 public:
  explicit ExtraInfo(std::string& text) : m_text(text) {}

  // A value that is no text comes in its JSON form; none when there is no such fact.
  std::optional<std::string> Get(std::string_view key) const;
  void Set(std::string_view key, const std::string& value);
  // To be called when somebody else has changed the text.
  void Refresh() { m_facts.reset(); }

 private:
  engine::Json& Read() const;

  std::string& m_text;
  mutable std::optional<engine::JsonValue> m_facts;  // the text, once it was read
};

}  // namespace CardGame

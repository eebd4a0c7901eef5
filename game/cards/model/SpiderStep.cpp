#include "game/cards/model/SpiderStep.h"

#include "engine/core/Error.h"
#include "game/cards/model/Numbers.h"
#include "game/cards/model/SpiderOperation.h"

namespace CardGame::Spider {

void SpiderStep::Serialize(std::string& to) const {
  to += "{\"o\":";
  SerializeOperations(operations, to);
  to += ",\"s\":";
  AppendNumber(to, scoreHints);
  to += '}';
}

static const engine::Json& Need(const engine::Json& data, std::string_view name) {
  const engine::Json* member = engine::FindMember(data, name);
  if (!member) throw engine::Error("a saved step lacks \"" + std::string(name) + "\"");
  return *member;
}

void SpiderStep::Deserialize(Table& table, const engine::Json& data) {
  using Type = SpiderOperation::OperationType;
  engine::FromJson(Need(data, "s"), scoreHints);
  operations = DeserializeOperations(table, Need(data, "o"),
                                     {Type::Group, Type::Flip, Type::PileTrans, Type::Snapshot, Type::Error});
}

void UserStep::Serialize(std::string& to) const {
  SpiderStep::Serialize(to);
  to.back() = ',';  // in place of the brace
  to += "\"t\":";
  AppendNumber(to, static_cast<int>(solutionType));
  to += '}';
}

void UserStep::Deserialize(Table& table, const engine::Json& data) {
  SpiderStep::Deserialize(table, data);
  engine::FromJson(Need(data, "t"), solutionType);
}

std::string SerializeHistory(const SpiderSteps& steps) {
  std::string text = "[";
  for (const auto& step : steps) {
    if (text.size() > 1) text += ',';
    text += "{\"";
    AppendNumber(text, static_cast<int>(step->GetType()));
    text += "\":";
    step->Serialize(text);
    text += '}';
  }
  return text + ']';
}

static std::shared_ptr<SpiderStep> MakeStep(int type) {
  switch (static_cast<SpiderStep::StepType>(type)) {
    case SpiderStep::StepType::UserStep:
      return std::make_shared<UserStep>();
    case SpiderStep::StepType::MagicStep:
      return std::make_shared<MagicStep>();
    case SpiderStep::StepType::ShuffleStep:
      return std::make_shared<ShuffleStep>();
    case SpiderStep::StepType::WinAnimationStep:
      return std::make_shared<WinAnimationStep>();
    default:
      return nullptr;
  }
}

SpiderSteps DeserializeHistory(Table& table, std::string_view text) {
  SpiderSteps steps;
  if (text.empty()) return steps;
  const engine::JsonValue history = engine::Parse(text);
  if (engine::KindOf(*history) != engine::JsonKind::Array) throw engine::Error("the undo history is a list");
  for (std::size_t i = 0; i < engine::Size(*history); ++i) {
    const engine::Json& item = engine::Item(*history, i);
    for (std::size_t j = 0; j < engine::Size(item); ++j) {
      const auto step = MakeStep(ReadNumber(engine::NameOfItem(item, j)));
      if (!step) continue;
      step->Deserialize(table, engine::Item(item, j));
      steps.push_back(step);
    }
  }
  return steps;
}

}  // namespace CardGame::Spider

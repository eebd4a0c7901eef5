#include "game/cards/model/SpiderStep.h"

#include "game/cards/model/Table.h"

namespace CardGame::Spider {

std::string SerializeHistory(const SpiderSteps& steps) {
  std::string text;
  WriteTypedList<SpiderStep>(steps, text);
  return text;
}

static std::shared_ptr<SpiderStep> MakeStep(StepType type) {
  switch (type) {
    case StepType::UserStep:
      return std::make_shared<UserStep>();
    case StepType::MagicStep:
      return std::make_shared<MagicStep>();
    case StepType::ShuffleStep:
      return std::make_shared<ShuffleStep>();
    case StepType::WinAnimationStep:
      return std::make_shared<WinAnimationStep>();
    default:
      return nullptr;
  }
}

SpiderSteps DeserializeHistory(Table& table, std::string_view text) {
  return ReadHistory<SpiderSteps>(table, text, MakeStep);
}

}  // namespace CardGame::Spider

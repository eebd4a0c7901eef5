#include "game/klondike/model/SolitaireStep.h"

#include "game/klondike/model/Table.h"

namespace CardGame::Solitaire {

std::string SerializeHistory(const SolitaireSteps& steps) {
  std::string text;
  WriteTypedList<SolitaireStep>(steps, text);
  return text;
}

static std::shared_ptr<SolitaireStep> MakeStep(StepType type) {
  switch (type) {
    case StepType::ComStep:
      return std::make_shared<ComStep>();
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

SolitaireSteps DeserializeHistory(Table& table, std::string_view text) {
  return ReadHistory<SolitaireSteps>(table, text, MakeStep);
}

}  // namespace CardGame::Solitaire

#pragma once
#include "game/cards/model/GameStep.h"
#include "game/klondike/GameTypes.h"
#include "game/klondike/model/SolitaireOperation.h"

namespace CardGame::Solitaire {

using SolitaireStep = GameStep<SolitaireOperation>;
using SolitaireSteps = std::vector<std::shared_ptr<SolitaireStep>>;

// What the game itself can see to do next: a hint, or a step of a game that finishes itself.
using ComStep = SolutionStep<SolitaireStep, StepType::ComStep, ComSolutionType>;
using ComSteps = std::vector<std::shared_ptr<ComStep>>;

// What the player did, or could do.
using UserStep = SolutionStep<SolitaireStep, StepType::UserStep, UserSolutionType>;
using UserSteps = std::vector<std::shared_ptr<UserStep>>;

class MagicStep : public PlainStep<SolitaireStep, StepType::MagicStep> {
 public:
  Card* targetCard = nullptr;  // the card that was moved; one from a saved history doesn't know it
};

using ShuffleStep = PlainStep<SolitaireStep, StepType::ShuffleStep>;
using WinAnimationStep = PlainStep<SolitaireStep, StepType::WinAnimationStep>;

// The undo history, the oldest step first.
std::string SerializeHistory(const SolitaireSteps& steps);
SolitaireSteps DeserializeHistory(Table& table, std::string_view text);

}  // namespace CardGame::Solitaire

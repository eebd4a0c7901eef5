#pragma once
#include "game/cards/GameTypes.h"
#include "game/cards/model/GameStep.h"
#include "game/cards/model/SpiderOperation.h"

namespace CardGame::Spider {

using SpiderStep = GameStep<SpiderOperation>;
using SpiderSteps = std::vector<std::shared_ptr<SpiderStep>>;

// What the player did, or could do.
class UserStep : public SolutionStep<SpiderStep, StepType::UserStep, UserSolutionType> {
 public:
  using SolutionStep::SolutionStep;

  UserSolutionSubType solutionSubType = UserSolutionSubType::MoveCards_SameSuit;
};

using UserSteps = std::vector<std::shared_ptr<UserStep>>;

// The first two are only ever read from old histories.
using MagicStep = PlainStep<SpiderStep, StepType::MagicStep>;
using ShuffleStep = PlainStep<SpiderStep, StepType::ShuffleStep>;
using WinAnimationStep = PlainStep<SpiderStep, StepType::WinAnimationStep>;

// The undo history, the oldest step first.
std::string SerializeHistory(const SpiderSteps& steps);
SpiderSteps DeserializeHistory(Table& table, std::string_view text);

}  // namespace CardGame::Spider

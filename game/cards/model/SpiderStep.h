#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Json.h"
#include "game/cards/GameTypes.h"
#include "game/cards/model/Step.h"

namespace CardGame::Spider {

class Table;

// A step of a Spider game. Its type number names it in the saved undo history.
class SpiderStep : public Step {
 public:
  enum class StepType { ComStep, UserStep, MagicStep, ShuffleStep, WinAnimationStep };
  friend ENUM_NAMES(StepType, ComStep, UserStep, MagicStep, ShuffleStep, WinAnimationStep)

  virtual StepType GetType() const = 0;
  // Appends itself as JSON.
  virtual void Serialize(std::string& to) const;
  // Throws engine::Error when the text names cards or piles that don't exist.
  virtual void Deserialize(Table& table, const engine::Json& data);

  int scoreHints = 0;  // what earned points: flags of ScoreRule::OperationType
};

using SpiderSteps = std::vector<std::shared_ptr<SpiderStep>>;

// What the player did, or could do.
class UserStep : public SpiderStep {
 public:
  UserStep() = default;
  explicit UserStep(UserSolutionType type) : solutionType(type) {}

  StepType GetType() const override { return StepType::UserStep; }
  void Serialize(std::string& to) const override;
  void Deserialize(Table& table, const engine::Json& data) override;

  UserSolutionType solutionType = UserSolutionType::MoveCards;
  UserSolutionSubType solutionSubType = UserSolutionSubType::MoveCards_SameSuit;
};

using UserSteps = std::vector<std::shared_ptr<UserStep>>;

// The next two are only ever read from old histories.
class MagicStep : public SpiderStep {
 public:
  StepType GetType() const override { return StepType::MagicStep; }
};

class ShuffleStep : public SpiderStep {
 public:
  StepType GetType() const override { return StepType::ShuffleStep; }
};

class WinAnimationStep : public SpiderStep {
 public:
  StepType GetType() const override { return StepType::WinAnimationStep; }
};

// The undo history, the oldest step first.
std::string SerializeHistory(const SpiderSteps& steps);
SpiderSteps DeserializeHistory(Table& table, std::string_view text);

}  // namespace CardGame::Spider

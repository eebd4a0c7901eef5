#pragma once
#include "engine/core/EnumNames.h"
#include "game/cards/model/GameOperations.h"
#include "game/cards/model/Step.h"

namespace CardGame {

// Names a step in the saved undo history.
enum class StepType { ComStep, UserStep, MagicStep, ShuffleStep, WinAnimationStep };
ENUM_NAMES(StepType, ComStep, UserStep, MagicStep, ShuffleStep, WinAnimationStep)

// The member of a saved step. Throws engine::Error when it is missing.
const engine::Json& GetStepMember(const engine::Json& step, std::string_view name);

// A step of one of the games, which is told by the base of its operations.
template <class Operation>
class GameStep : public Step {
 public:
  using StepType = CardGame::StepType;
  using Table = typename Operation::Table;

  virtual StepType GetType() const = 0;
  // Appends itself as JSON.
  virtual void Serialize(std::string& to) const {
    to += "{\"o\":";
    WriteTypedList<Operation>(operations, to);
    to += ",\"s\":";
    AppendNumber(to, scoreHints);
    to += '}';
  }
  // Throws engine::Error when the text names cards or piles that don't exist.
  virtual void Deserialize(Table& table, const engine::Json& data) {
    engine::FromJson(GetStepMember(data, "s"), scoreHints);
    operations = ReadOperations<Operation>(table, GetStepMember(data, "o"), Operation::kInStep);
  }

  int scoreHints = 0;  // what earned points: flags of the game's ScoreRule::OperationType
};

// One that has nothing more to say.
template <class Base, StepType kType>
class PlainStep : public Base {
 public:
  StepType GetType() const override { return kType; }
};

// One that also tells which kind of move it is.
template <class Base, StepType kType, class SolutionType>
class SolutionStep : public PlainStep<Base, kType> {
 public:
  SolutionStep() = default;
  explicit SolutionStep(SolutionType type) : solutionType(type) {}

  void Serialize(std::string& to) const override {
    Base::Serialize(to);
    to.back() = ',';  // in place of the brace
    to += "\"t\":";
    AppendNumber(to, static_cast<int>(solutionType));
    to += '}';
  }
  void Deserialize(typename Base::Table& table, const engine::Json& data) override {
    Base::Deserialize(table, data);
    engine::FromJson(GetStepMember(data, "t"), solutionType);
  }

  SolutionType solutionType{};
};

// An undo history as text, the oldest step first. Types for which make(type) gives none are passed over.
template <class Steps, class Table, class Make>
Steps ReadHistory(Table& table, std::string_view text, Make make) {
  Steps steps;
  if (text.empty()) return steps;
  const engine::JsonValue history = engine::Parse(text);
  ReadTypedList(*history, [&](int type, const engine::Json& data) {
    typename Steps::value_type step = make(static_cast<StepType>(type));
    if (!step) return;
    step->Deserialize(table, data);
    steps.push_back(std::move(step));
  });
  return steps;
}

}  // namespace CardGame

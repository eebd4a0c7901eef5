#include "game/cards/round/RoundGoal.h"

#include "engine/text/Format.h"
#include "game/cards/GameTypes.h"
#include "game/cards/round/Round.h"

namespace CardGame::Spider {

namespace {

// Complete runs count as soon as they lie on the tableau, before they are collected.

class FinishGame : public IRoundExtension {
 public:
  bool IsComplete(const Round& round) const override {
    return round.GetCollectCount() >= Const::Spider::kCollectionPiles;
  }
  std::string LogStr(const Round& round) const override {
    return "round.status = " + std::string(engine::NameOf(round.GetStatus()));
  }
};

class NoHandGame : public FinishGame {
 public:
  bool IsComplete(const Round& round) const override { return round.GetCollectCount() > 0; }
};

class ClearPileGame : public IRoundExtension {
 public:
  explicit ClearPileGame(int count) : m_countLimit(std::max(count, 1)) {}
  bool IsComplete(const Round& round) const override { return round.GetTable()->GetEmptyPileCount() >= m_countLimit; }
  std::string LogStr(const Round& round) const override {
    return "round.table.GetEmptyPileCount() = " + std::to_string(round.GetTable()->GetEmptyPileCount());
  }

 private:
  const int m_countLimit;
};

class CollectPileGame : public IRoundExtension {
 public:
  explicit CollectPileGame(int count) : m_countLimit(std::max(count, 1)) {}
  bool IsComplete(const Round& round) const override { return round.GetCollectCount() >= m_countLimit; }
  std::string LogStr(const Round& round) const override {
    return "round.table.GetCollectionPileCount() = " + std::to_string(round.GetCollectCount());
  }

 private:
  const int m_countLimit;
};

class TimeLimit : public IRoundLimit {
 public:
  explicit TimeLimit(int seconds) : IRoundLimit(seconds) {}
  bool IsLimit(const Round& round) const override { return round.GetTimePassed() > limitValue; }
  std::string LogStr(const Round& round) const override {
    return engine::Format("round.timePassed = {0} limitValue = {1}", round.GetTimePassed(), limitValue);
  }
};

class MoveLimit : public IRoundLimit {
 public:
  explicit MoveLimit(int moves) : IRoundLimit(moves) {}
  bool IsLimit(const Round& round) const override { return round.GetMoves() >= limitValue; }
  std::string LogStr(const Round& round) const override {
    return engine::Format("round.moves = {0} limitValue = {1}", round.GetMoves(), limitValue);
  }
};

}  // namespace

std::unique_ptr<IRoundExtension> IRoundExtension::Make(const EventLevelCfg& level) {
  switch (static_cast<ERoundGoalType>(level.goal_type)) {
    case ERoundGoalType::FinishGame:
      return std::make_unique<FinishGame>();
    case ERoundGoalType::ClearPile:
      return std::make_unique<ClearPileGame>(level.count_limit);
    case ERoundGoalType::CollectPile:
      return std::make_unique<CollectPileGame>(level.count_limit);
    case ERoundGoalType::NoHand:
      return std::make_unique<NoHandGame>();
    default:
      return nullptr;
  }
}

std::unique_ptr<IRoundLimit> IRoundLimit::Make(const EventLevelCfg& level) {
  switch (static_cast<ERoundLimitType>(level.goal_subtype)) {
    case ERoundLimitType::TimeLimit:
      return std::make_unique<TimeLimit>(level.time_limit);
    case ERoundLimitType::MoveLimit:
      return std::make_unique<MoveLimit>(level.move_limit);
    default:
      return nullptr;
  }
}

}  // namespace CardGame::Spider

#include "game/tasks/journey/LevelGoalTexts.h"

#include <algorithm>

#include "engine/text/Format.h"
#include "game/cards/round/Round.h"
#include "game/framework/Utils.h"
#include "game/framework/logs/DebugUtil.h"
#include "game/ui/text/Loc.h"

using CardGame::Spider::EventLevelCfg;
using CardGame::Spider::Round;
using Goal = CardGame::Spider::ERoundGoalType;
using Limit = CardGame::Spider::ERoundLimitType;

static const EventLevelCfg* FindLevelCfg(const Round& round) {
  return round.GetLevelData() ? &round.GetLevelData()->levelCfg : nullptr;
}
static Goal GoalOf(const EventLevelCfg& cfg) { return static_cast<Goal>(cfg.goal_type); }
static Limit LimitOf(const EventLevelCfg& cfg) { return static_cast<Limit>(cfg.goal_subtype); }

// The part of the keys that tells a goal; empty where there are no such texts.
static std::string GetGoalWord(Goal goal) {
  return goal == Goal::FinishGame    ? "win"
         : goal == Goal::ClearPile   ? "empty"
         : goal == Goal::CollectPile ? "collect"
                                     : "";
}

// "Finish 3 runs"
static std::string GetCountText(const EventLevelCfg& cfg) {
  const std::string key = "LevelGoal_" + GetGoalWord(GoalOf(cfg)) + "_unlimited";
  return engine::Format(Loc::Get(cfg.count_limit <= 1 ? key + "_single" : key), cfg.count_limit);
}

std::string LevelGoalTexts::GetGoalTitleText(const Round& round) {
  const EventLevelCfg* cfg = FindLevelCfg(round);
  if (!cfg) return Loc::Get("LevelGoal_win_unlimited");
  const std::string key = "LevelGoal_" + GetGoalWord(GoalOf(*cfg));
  const bool isKnown = key != "LevelGoal_";
  if (isKnown && LimitOf(*cfg) == Limit::None) {
    return GoalOf(*cfg) == Goal::FinishGame ? Loc::Get("LevelGoal_win_unlimited") : GetCountText(*cfg);
  }
  if (isKnown && LimitOf(*cfg) == Limit::MoveLimit) {
    return engine::Format(Loc::Get(key + "_movelimit"), cfg->move_limit);
  }
  if (isKnown && LimitOf(*cfg) == Limit::TimeLimit) {
    // Runs are asked for in seconds, the rest in minutes.
    const bool isRuns = GoalOf(*cfg) == Goal::CollectPile;
    return engine::Format(Loc::Get(key + "_timelimit"), isRuns ? std::to_string(cfg->time_limit) : cfg->GetTitleTime());
  }
  if (GoalOf(*cfg) != Goal::NoHand && (GoalOf(*cfg) != Goal::CollectPile || LimitOf(*cfg) != Limit::HandLimit)) {
    DebugUtil::Warning("===== GetGoalTitleText ===== goalType = " + std::string(engine::NameOf(GoalOf(*cfg))) +
                       " limitType = " + std::string(engine::NameOf(LimitOf(*cfg))));
  }
  return Loc::Get("LevelGoal_Special");
}

std::string LevelGoalTexts::GetGoalText(Round& round) {
  EventLevelCfg* cfg = round.GetLevelCfg();
  if (!cfg) return Loc::Get("LevelGoal_win_unlimited");
  if (GoalOf(*cfg) == Goal::NoHand) return Loc::Get("LevelGoal_Special");
  const bool hasLimit = LimitOf(*cfg) == Limit::TimeLimit || LimitOf(*cfg) == Limit::MoveLimit;
  if (GoalOf(*cfg) == Goal::FinishGame) return hasLimit ? Loc::Get("LevelGoal_win_unlimited") : "";
  if (GetGoalWord(GoalOf(*cfg)).empty() || (!hasLimit && LimitOf(*cfg) != Limit::None)) return {};
  cfg->count_limit = std::max(cfg->count_limit, 1);
  return GetCountText(*cfg);
}

std::string LevelGoalTexts::GetGoalProgressText(const Round& round) {
  const EventLevelCfg* cfg = FindLevelCfg(round);
  if (!cfg || GetGoalWord(GoalOf(*cfg)).empty()) return {};
  switch (LimitOf(*cfg)) {
    case Limit::None: {
      if (GoalOf(*cfg) == Goal::FinishGame) return {};
      const int count =
          GoalOf(*cfg) == Goal::CollectPile ? round.GetCollectCount() : round.GetTable()->GetEmptyPileCount();
      return engine::Format(Loc::Get("LevelGoal__Goals"), std::min(count, cfg->count_limit), cfg->count_limit);
    }
    case Limit::TimeLimit:
      return engine::Format(Loc::Get("LevelGoal__Time"), GetTimeText(round.GetTimePassed(), cfg->time_limit));
    case Limit::MoveLimit:
      return engine::Format(Loc::Get("LevelGoal__Move"), std::max(cfg->move_limit - round.GetMoves(), 0));
    default:
      return {};
  }
}

std::string LevelGoalTexts::GetTimeText(int timePassed, int timeLimit) {
  return Utils::FormatClock(std::max(timeLimit - timePassed, 0));
}

std::string LevelGoalTexts::GetGoalTypeString(const EventLevelCfg* levelCfg) {
  if (!levelCfg) return "Null";
  if (GoalOf(*levelCfg) == Goal::NoHand) return "special_pile";
  const std::string goal = GoalOf(*levelCfg) == Goal::CollectPile ? "pile" : GetGoalWord(GoalOf(*levelCfg));
  if (goal.empty()) return "NA";
  switch (LimitOf(*levelCfg)) {
    case Limit::None:
      return "unlimited_" + goal;
    case Limit::TimeLimit:
      return "timelimit_" + goal;
    case Limit::MoveLimit:
      return "movelimit_" + goal;
    case Limit::HandLimit:
      return GoalOf(*levelCfg) == Goal::CollectPile ? "special_pile" : "NA";
    default:
      return "NA";
  }
}

#pragma once
#include <string>

#include "engine/core/Fields.h"

// A level of a seasonal level event, as its season and the saved round name it.
namespace CardGame::Spider {

struct EventLevelCfg {
  int game_seed = 0;
  std::string sid;
  int goal_type = 0;     // an ERoundGoalType
  int goal_subtype = 0;  // an ERoundLimitType
  int count_limit = 0;   // piles to empty or runs to collect
  int time_limit = 0;    // seconds
  int move_limit = 0;

  // The time limit as titles tell it: beyond four minutes in whole minutes.
  std::string GetTitleTime() const { return std::to_string(time_limit <= 240 ? time_limit : time_limit / 60); }

  friend bool operator==(const EventLevelCfg&, const EventLevelCfg&) = default;

  FIELDS(game_seed, sid, goal_type, goal_subtype, count_limit, time_limit, move_limit)
};

struct EventLevelData {
  int level_id = 0;
  int level_mode = 0;  // 2 marks a hard level
  bool bNewGame = false;
  EventLevelCfg levelCfg;

  FIELDS(level_id, level_mode, bNewGame, levelCfg)
};

}  // namespace CardGame::Spider

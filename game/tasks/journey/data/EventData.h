#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Json.h"
#include "engine/core/Shapes.h"
#include "game/cards/round/EventLevel.h"

// The seasons of level events, as the bundle "levelevents/eventsdata" and the player's stored season hold them.
// tools/seasons.cpp makes the levels.

using CardGame::Spider::EventLevelCfg;
using CardGame::Spider::EventLevelData;

// How a level is started: as the season has it, with other cards, or with the same ones again.
enum class EEnterType { FirstGame, NewGame, Replay };
ENUM_NAMES(EEnterType, FirstGame, NewGame, Replay)

struct EventTheme {
  int order = 0;
  std::string ab_name;      // its pictures are in "levelevents/map_" + ab_name
  engine::Color fram1;      // the map's frame: the middle of its gradients
  engine::Color fram2;      // and their ends
  engine::Color progress1;  // the way behind the traveller
  engine::Color progress2;  // the way ahead

  FIELDS(order, ab_name, fram1, fram2, progress1, progress2)
};

// One text: its key, then a member for each language, by its English name in small letters.
using EventLangeuageInfo = engine::JsonValue;

struct EventLevelInfo {
  int level_id = 0;    // 1 to 75
  int level_mode = 0;  // 2 marks a hard level
  EventLevelCfg oneSuit;
  EventLevelCfg twoSuit;  // never dealt

  // Every level is dealt with one suit, whatever the player has chosen.
  const EventLevelCfg& GetLevelCfg() const { return oneSuit; }
  EventLevelCfg& GetLevelCfg() { return oneSuit; }

  friend bool operator==(const EventLevelInfo&, const EventLevelInfo&) = default;

  FIELDS(level_id, level_mode, oneSuit, twoSuit)
};

struct EventData {
  int order = 0;  // of the seasons, the first is 1
  std::string level_infos;
  int day = 0;  // how long it lasts
  EventTheme themeInfos;
  std::vector<EventLevelInfo> levelInfos;
  std::vector<EventLangeuageInfo> langeuages;
  std::vector<EventLevelCfg> oneSuitLevels, twoSuitLevels;

  // By the language's English name; empty where there is none.
  std::string GetText(std::string_view key, std::string_view language) const;

  FIELDS(order, level_infos, day, themeInfos, levelInfos, langeuages, oneSuitLevels, twoSuitLevels)
};

struct LevelEventsData {
  std::vector<EventData> eventDatas;

  FIELDS(eventDatas)
};

// The deals for a player who failed a level and wants other cards. Each brings its own goal.
struct LevelEventsReplayData {
  std::vector<EventLevelCfg> oneSuitLevels;
  std::vector<EventLevelCfg> twoSuitLevels;  // for players of two suits; dealt with one all the same

  FIELDS(oneSuitLevels, twoSuitLevels)
};

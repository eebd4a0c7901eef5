// Makes the levels of the seasons: assets/levelevents/eventsdata.
//
//   seasons FOLDER     gives levels to each season of LevelEventsData.json that has none, and fills the replay pools
//
// Every deal is played to its end by the automatic player, who never looks ahead. What he needs for a level's goal, and
// some more, is the level's limit. So each can be won, and on the way to level 75 the deals grow longer and the limits
// tighter.
#include <algorithm>
#include <array>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "engine/core/Json.h"
#include "game/cards/GameTypes.h"
#include "game/cards/deals/BuiltinRound.h"
#include "game/cards/workbench/ComSolutions.h"
#include "game/tasks/journey/data/EventData.h"
#include "tools/pack/Parallel.h"

using namespace CardGame;
using namespace CardGame::Spider;

static constexpr int kLevels = 75;
static constexpr int kReplays = 60;
static constexpr int kFirstSeed = 100000;  // the lists of ordinary deals are made of smaller ones
static constexpr int kFirstReplaySeed = 200000;
static constexpr int kMostPiles = 4;  // that a level asks to be empty at a time

// --- Playing

namespace {
// How many moves the automatic player needs.
struct Playthrough {
  int seed = 0;
  std::array<int, Const::Spider::kCollectionPiles + 1> toCollect{};  // so many runs; the last one wins
  std::array<int, kMostPiles + 1> toEmpty{};                         // so many columns; 0 where it never had them

  int GetMoves() const { return toCollect.back(); }
  bool IsWon() const { return GetMoves() > 0; }
};
}  // namespace

static void Play(Playthrough& play) {
  ComSolutions player(DealOfSeed(play.seed), GameMode::OneSuit);
  if (player.AutoOperate() == 0) return;
  // Back from the end, so that what was reached first is written last.
  const Table& table = player.GetTable();
  for (int moves = static_cast<int>(player.GetSteps().size()); moves > 0; --moves) {
    for (int runs = 1; runs <= table.GetCollectedPileCount(); ++runs) play.toCollect[runs] = moves;
    for (int piles = 1; piles <= std::min(table.GetEmptyPileCount(), kMostPiles); ++piles) play.toEmpty[piles] = moves;
    player.GetSteps()[moves - 1]->Revert();
  }
}

// Evenly from those that he wins, the quickest first.
static std::vector<Playthrough> PlayDeals(int firstSeed, std::size_t count) {
  std::vector<Playthrough> plays(2 * count);
  for (Playthrough& play : plays) play.seed = firstSeed++;
  pack::ForEachAtOnce(plays, Play);
  std::erase_if(plays, [](const Playthrough& play) { return !play.IsWon() || play.toEmpty.back() == 0; });
  std::stable_sort(plays.begin(), plays.end(),
                   [](const Playthrough& a, const Playthrough& b) { return a.GetMoves() < b.GetMoves(); });
  std::printf("%zu of %zu deals won, in %d to %d moves\n", plays.size(), 2 * count, plays.front().GetMoves(),
              plays.back().GetMoves());
  std::vector<Playthrough> chosen;
  for (std::size_t i = 0; i < count; ++i) chosen.push_back(plays[i * plays.size() / count]);
  return chosen;
}

// --- Levels

namespace {
struct Goal {
  ERoundGoalType type;
  int count = 1;
  ERoundLimitType limit = ERoundLimitType::None;
};
}  // namespace

static int RoundUp(double value, int step) { return (static_cast<int>(value) / step + 1) * step; }

// `progress` grows from 0 to 1 on the way through a season.
static EventLevelCfg MakeLevel(const Playthrough& play, const Goal& goal, double progress) {
  const int moves = goal.type == ERoundGoalType::ClearPile     ? play.toEmpty[goal.count]
                    : goal.type == ERoundGoalType::CollectPile ? play.toCollect[goal.count]
                                                               : play.GetMoves();
  EventLevelCfg level{play.seed, "journey_" + std::to_string(play.seed), static_cast<int>(goal.type),
                      static_cast<int>(goal.limit), goal.count};
  if (goal.limit == ERoundLimitType::MoveLimit) level.move_limit = RoundUp(moves * (2 - 0.6 * progress), 5);
  if (goal.limit == ERoundLimitType::TimeLimit) {
    const double seconds = moves * (6 - 2 * progress);
    // The titles tell the time for a number of runs in seconds, that for other goals in minutes, from five on.
    level.time_limit =
        goal.type == ERoundGoalType::CollectPile ? RoundUp(seconds, 30) : std::max(RoundUp(seconds, 60), 300);
  }
  return level;
}

static bool IsHard(int level) { return level == 70 || (level % 10 == 0 && level <= 50); }

static Goal GetGoal(int season, int level) {
  using enum ERoundGoalType;
  using Limit = ERoundLimitType;
  static constexpr Goal kFirst[] = {
      {CollectPile, 1}, {ClearPile, 1}, {CollectPile, 2}, {ClearPile, 2}, {CollectPile, 3}};
  if (level <= 5) return kFirst[level - 1];
  if (IsHard(level) || level == kLevels) return {FinishGame, 1, level % 20 == 0 ? Limit::MoveLimit : Limit::TimeLimit};
  const int runs = 2 + level / 20;   // up to 5
  const int piles = 1 + level / 25;  // up to 4
  // Each season has another order.
  switch ((level + season) % 7) {
    case 0:
      return {FinishGame};
    case 1:
      return {CollectPile, runs, Limit::MoveLimit};
    case 2:
      return {ClearPile, piles};
    case 3:
      return {CollectPile, runs, Limit::TimeLimit};
    case 4:
      return {FinishGame, 1, Limit::MoveLimit};
    case 5:
      return {ClearPile, piles, Limit::MoveLimit};
    default:
      return {CollectPile, runs + 1};
  }
}

// The same for all of them: the next longer deals go round among them. No other season has these deals.
static void FillSeasons(LevelEventsData& data) {
  std::vector<EventData*> seasons;
  int seed = kFirstSeed;
  for (EventData& event : data.eventDatas) {
    if (event.levelInfos.empty()) seasons.push_back(&event);
    for (const EventLevelInfo& level : event.levelInfos) seed = std::max(seed, level.oneSuit.game_seed + 1);
  }
  if (seasons.empty()) return;
  const std::vector<Playthrough> plays = PlayDeals(seed, seasons.size() * kLevels);
  auto play = plays.begin();
  for (int level = 1; level <= kLevels; ++level) {
    const double progress = (level - 1.0) / (kLevels - 1) + (IsHard(level) ? 0.1 : 0);
    for (EventData* event : seasons) {
      const Goal goal = GetGoal(event->order, level);
      event->levelInfos.push_back({level, IsHard(level) ? 2 : 0, MakeLevel(*play++, goal, progress), {}});
    }
  }
}

// These may follow any level, so none has a limit or asks for more than the first levels do.
static void FillReplays(std::vector<EventLevelCfg>& pool, const Playthrough* plays) {
  using enum ERoundGoalType;
  static constexpr std::array<Goal, 2> kGoals{{{CollectPile, 3}, {ClearPile, 2}}};
  for (auto i = static_cast<int>(pool.size()); i < kReplays; ++i) {
    pool.push_back(MakeLevel(plays[i], kGoals[static_cast<std::size_t>(i) % kGoals.size()], 0));
  }
}

// --- Files

template <class T>
static T ReadFile(const std::filesystem::path& path) {
  std::ifstream file(path);
  const std::string text(std::istreambuf_iterator<char>(file), {});
  T data;
  if (!text.empty()) engine::FromText(text, data);
  return data;
}

// Without what is 0 or empty; on one line where there is room.
static std::string Write(const engine::Json& json, const std::string& indent = "") {
  constexpr std::size_t kColumns = 160;
  const bool isObject = engine::KindOf(json) == engine::JsonKind::Object;
  if (!isObject && engine::KindOf(json) != engine::JsonKind::Array) return engine::Dump(json);
  std::vector<std::string> items;
  std::size_t length = indent.size();
  for (std::size_t i = 0; i < engine::Size(json); ++i) {
    const std::string item = Write(engine::Item(json, i), indent + "  ");
    if (isObject && (item == "0" || item == "\"\"" || item == "[]" || item == "{}")) continue;
    items.push_back(isObject ? "\"" + engine::NameOfItem(json, i) + "\": " + item : item);
    length += items.back().size() + 2;
  }
  const bool isLong = length > kColumns;
  std::string text;
  for (const std::string& item : items) {
    if (!text.empty()) text += isLong ? "," : ", ";
    text += isLong ? "\n  " + indent + item : item;
  }
  if (isLong) text += "\n" + indent;
  return isObject ? "{" + text + "}" : "[" + text + "]";
}

template <class T>
static void WriteFile(const std::filesystem::path& path, const T& data) {
  engine::JsonValue json;
  engine::ToJson(*json, data);
  std::ofstream(path) << Write(*json) << '\n';
}

int main(int count, char** arguments) {
  if (count != 2) {
    std::fprintf(stderr, "usage: %s FOLDER\n", arguments[0]);
    return 2;
  }
  const std::filesystem::path folder = arguments[1];
  auto data = ReadFile<LevelEventsData>(folder / "LevelEventsData.json");
  auto replays = ReadFile<LevelEventsReplayData>(folder / "LevelEventsReplayData.json");

  FillSeasons(data);
  const std::vector<Playthrough> spare = PlayDeals(kFirstReplaySeed, 2 * kReplays);
  FillReplays(replays.oneSuitLevels, &spare.at(0));
  FillReplays(replays.twoSuitLevels, &spare.at(kReplays));
  WriteFile(folder / "LevelEventsData.json", data);
  WriteFile(folder / "LevelEventsReplayData.json", replays);
}

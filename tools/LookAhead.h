#pragma once
#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "game/cards/deals/BuiltinRound.h"
#include "game/cards/solver/SolutionDefine.h"
#include "game/cards/solver/SpiderAISolutions.h"
#include "game/cards/workbench/ComSolutions.h"

// Plays a deal by following the best tables, `width` of them at a time. Gives what was done up to the win, step by step
// in the words of `tell(step)`, which sees the table before it; nothing when the deal wasn't won.
template <class Tell>
std::vector<std::string> LookAhead(const CardGame::DealDatas& deal, CardGame::Spider::GameMode mode, int width,
                                   Tell tell) {
  using namespace CardGame::Spider;
  // Of the weights tried, these win the most deals with three and four suits.
  constexpr AIPlayerDefine kJudge = {.unlockedCardScore = 15000,
                                     .orderCardScore_diffSuit = 0,
                                     .disorderQuardScore = 50,
                                     .optionScore = 0,
                                     .tsvWeight = 0};
  constexpr int kMaxSteps = 500;
  struct Done {
    std::shared_ptr<const Done> before;
    std::string words;
  };
  struct Position {
    std::string table;
    std::shared_ptr<const Done> last;
  };
  struct Option {
    std::size_t from;
    std::shared_ptr<UserStep> step;
    int score;
  };
  const auto add = [&](const Position& position, const UserStep& step) {
    return std::make_shared<const Done>(position.last, tell(step));
  };

  Table table(deal, mode);
  std::unordered_set<std::uint64_t> known;
  std::vector<Position> best{{table.Serialize(), nullptr}};
  for (int steps = 1; steps <= kMaxSteps && !best.empty(); ++steps) {
    std::vector<Option> options;
    for (std::size_t from = 0; from < best.size(); ++from) {
      table.Deserialize(best[from].table);
      UserSteps all = SpiderSolutions::GetAllMoves(table);
      for (auto& step : SpiderSolutions::GetMoveToEmptySteps(table)) all.push_back(std::move(step));
      if (auto step = SpiderSolutions::Draw(table)) all.push_back(std::move(step));
      for (auto& step : all) {
        step->Apply();
        ComSolutions::CheckCollect(table, *step);
        const bool isWon = table.GetCollectedPileCount() == CardGame::Const::Spider::kCollectionPiles;
        const bool isNew = known.insert(table.GetKey()).second;
        const int score = isNew ? SpiderAISolutions::CalcTableScore(table, kJudge) : 0;
        step->Revert();
        if (isWon) {
          std::vector<std::string> told;
          for (auto done = add(best[from], *step); done; done = done->before) told.push_back(done->words);
          return {told.rbegin(), told.rend()};
        }
        if (isNew) options.push_back({from, std::move(step), score});
      }
    }
    const auto kept = std::min(options.size(), static_cast<std::size_t>(width));
    std::partial_sort(options.begin(), options.begin() + static_cast<std::ptrdiff_t>(kept), options.end(),
                      [](const Option& a, const Option& b) { return a.score > b.score; });
    std::vector<Position> next;
    for (std::size_t i = 0; i < kept; ++i) {
      const Position& from = best[options[i].from];
      table.Deserialize(from.table);
      auto last = add(from, *options[i].step);
      options[i].step->Apply();
      next.push_back({table.Serialize(), std::move(last)});
    }
    best = std::move(next);
  }
  return {};
}

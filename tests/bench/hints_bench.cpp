// How long the list of hints takes, on positions from the middle of a thousand games.
#include <benchmark/benchmark.h>

#include <chrono>

#include "game/cards/deals/BuiltinRound.h"
#include "game/cards/model/Table.h"
#include "game/cards/solver/SolutionDefine.h"
#include "game/cards/solver/SpiderAISolutions.h"

namespace CardGame::Spider {
namespace {

constexpr int kGames = 1000;

// Plays some sixty hints and deals, with every number of suits.
std::vector<std::unique_ptr<Table>> MakePositions(SpiderAISolutions& solver) {
  std::vector<std::unique_ptr<Table>> tables;
  for (int seed = 0; seed < kGames; ++seed) {
    auto table = std::make_unique<Table>(DealOfSeed(seed), static_cast<GameMode>(seed % 4));
    for (int i = 0; i < 40 + seed % 40; ++i) {
      const UserSteps hints = solver.HintMoves_D(*table, false);
      auto step = hints.empty() || hints.front()->operations.empty() || i % 12 == 11 ? SpiderSolutions::Draw(*table)
                                                                                     : hints.front();
      if (!step) break;
      step->Apply();
    }
    tables.push_back(std::move(table));
  }
  return tables;
}

void HintMoves(benchmark::State& state) {
  const SolutionDefine define;
  SpiderAISolutions solver(define);
  const auto tables = MakePositions(solver);
  // Of each position the quickest run: the others were disturbed from outside.
  std::vector<double> times(tables.size(), 1e9);
  std::size_t next = 0;
  for (auto _ : state) {
    const std::size_t position = next++ % tables.size();
    const auto start = std::chrono::steady_clock::now();
    benchmark::DoNotOptimize(solver.HintMoves_D(*tables[position], false));
    const std::chrono::duration<double, std::micro> time = std::chrono::steady_clock::now() - start;
    times[position] = std::min(times[position], time.count());
  }
  std::sort(times.begin(), times.end());
  state.counters["median_us"] = times[times.size() / 2];
  state.counters["worst_us"] = times.back();
}
BENCHMARK(HintMoves)->Iterations(20 * kGames)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace CardGame::Spider

BENCHMARK_MAIN();

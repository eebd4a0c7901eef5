#include <benchmark/benchmark.h>

#include "game/cards/deals/BuiltinRound.h"

static void DealFromSeed(benchmark::State& state) {
  int seed = 0;
  for (auto step : state) benchmark::DoNotOptimize(CardGame::DealOfSeed(seed++));
}
BENCHMARK(DealFromSeed);

BENCHMARK_MAIN();

// What a round costs, on positions from the middle of a thousand random games.
#include <benchmark/benchmark.h>

#include "tests/cards/RandomPlayer.h"

namespace CardGame::Spider {
namespace {

// Each stands before a move that can be made.
struct Position {
  std::unique_ptr<Round> round;
  Card* card;
  std::string saved;
};

Card* FindMove(Round& round) {
  for (Card* card : round.GetTable()->GetActiveCardList()) {
    if (!round.OnDrag(card).empty()) return card;
  }
  return nullptr;
}

const std::vector<Position>& GetPositions() {
  static const std::vector<Position> positions = [] {
    std::vector<Position> made;
    for (unsigned game = 0; made.size() < 1000; ++game) {
      RandomPlayer player(game);
      for (unsigned move = 0; move < 80 + game % 80; ++move) player.PlayOn();
      std::string saved = *player.GetRound().GetJsonString();
      auto round = std::make_unique<Round>();
      round->InitDataBySavedObj(*Round::FromSave(saved));
      if (Card* card = FindMove(*round)) made.push_back({std::move(round), card, std::move(saved)});
    }
    return made;
  }();
  return positions;
}

// The whole action of a tap, with the new status, and of the undo.
void MoveWithUndo(benchmark::State& state) {
  const auto& positions = GetPositions();
  std::size_t next = 0;
  for (auto _ : state) {
    const Position& position = positions[next++ % positions.size()];
    position.round->OnCardClick(position.card);
    position.round->Undo();
  }
}
BENCHMARK(MoveWithUndo)->Unit(benchmark::kMicrosecond);

void WriteSave(benchmark::State& state) {
  const auto& positions = GetPositions();
  std::size_t next = 0;
  for (auto _ : state) benchmark::DoNotOptimize(positions[next++ % positions.size()].round->GetJsonString());
}
BENCHMARK(WriteSave)->Unit(benchmark::kMicrosecond);

void ReadSave(benchmark::State& state) {
  const auto& positions = GetPositions();
  std::size_t next = 0;
  for (auto _ : state) {
    Round round;
    round.InitDataBySavedObj(*Round::FromSave(positions[next++ % positions.size()].saved));
  }
}
BENCHMARK(ReadSave)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace CardGame::Spider

BENCHMARK_MAIN();

// What objects cost without drawing: a table's cards, made and in flight.
#include <benchmark/benchmark.h>

#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

constexpr int kCards = 104;

TemplatePtr ReadCard() {
  return Template::FromText(R"(
    <Object name="Card" size="100 145">
      <Button sinks="false"/>
      <Object name="Back" stretch="0"><Image/></Object>
      <Object name="Front" stretch="0">
        <Image/>
        <Object name="Num" anchor="top left" size="64 64"><Image touch="false"/></Object>
        <Object name="SubSuit" anchor="top left" at="64 0" size="36 64"><Image touch="false"/></Object>
        <Object name="MainSuit" anchor="bottom" size="100 84"><Image touch="false"/></Object>
        <Object name="Shade" stretch="0"><Image touch="false"/></Object>
      </Object>
    </Object>)",
                            "card.xml");
}

void MakeAllCards(benchmark::State& state) {
  const auto card = ReadCard();
  for (auto _ : state) {
    const auto table = Object::Make("Table");
    for (int i = 0; i < kCards; ++i) card->Make(table);
    state.PauseTiming();
    World::Reset();
    state.ResumeTiming();
  }
}
BENCHMARK(MakeAllCards)->Unit(benchmark::kMillisecond);

void FlyAllCards(benchmark::State& state) {
  const auto card = ReadCard();
  const auto table = Object::Make("Table");
  for (int i = 0; i < kCards; ++i) {
    const auto object = card->Make(table);
    const auto flight = Sequence::Make();
    flight->Insert(0, MoveTo(object, {static_cast<float>(i), 500, 0}, 1e6f));
    flight->Insert(0, RotateTo(object, glm::quat(0, 0, 1, 0), 1e6f));
  }
  for (auto _ : state) {
    World::Step(1.0 / 60);
    for (int i = 0; i < kCards; ++i) {
      for (const char* part : {"Back", "Front", "Front/Num", "Front/SubSuit", "Front/MainSuit"}) {
        benchmark::DoNotOptimize(table->GetChild(i)->Find(part)->GetWorldMatrix());
      }
    }
  }
  World::Reset();
}
BENCHMARK(FlyAllCards)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();

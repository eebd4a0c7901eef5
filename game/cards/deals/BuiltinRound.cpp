#include "game/cards/deals/BuiltinRound.h"

#include "engine/core/Error.h"
#include "game/cards/deals/Deal.h"
#include "game/cards/deals/SeededRandom.h"
#include "game/framework/Utils.h"
#include "game/framework/containers/Sort.h"

namespace CardGame {

DealDatas DealOfSeed(int seed) {
  struct Drawn {
    double key;
    std::uint8_t card;
  };
  std::array<Drawn, Const::Spider::kCards> drawn;
  SeededRandom random(seed);
  std::uint8_t card = 0;
  for (Drawn& entry : drawn) entry = {random.NextDouble(), card++};
  Sort(drawn, [](const Drawn& a, const Drawn& b) { return a.key < b.key; });
  DealDatas datas;
  std::transform(drawn.begin(), drawn.end(), datas.begin(), [](const Drawn& entry) { return entry.card; });
  return datas;
}

DealDatas DealOfText(std::string_view text) {
  std::vector<std::uint8_t> cards;
  for (const std::string_view field : Utils::Split(text, ',')) {
    cards.push_back(static_cast<std::uint8_t>(Utils::ParseInt(field)));
  }
  if (!Spider::IsDeal(cards)) throw engine::Error("a deal doesn't hold each card once");
  DealDatas datas;
  std::copy(cards.begin(), cards.end(), datas.begin());
  return datas;
}

const DealDatas& BuiltinRound::GetDatas() const {
  if (!m_datas) m_datas = DealOfSeed(randomSeed);
  return *m_datas;
}

std::string BuiltinRound::GetFullName() const {
  return std::string(engine::NameOf(gameMode)) + "_" + std::string(engine::NameOf(difficulty)) + "_" +
         std::to_string(gameId) + "_" + std::to_string(randomSeed);
}

}  // namespace CardGame

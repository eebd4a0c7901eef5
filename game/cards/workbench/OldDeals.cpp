#include "game/cards/workbench/OldDeals.h"

#include "engine/core/Error.h"
#include "engine/core/Log.h"
#include "game/cards/ResMgr.h"
#include "game/cards/deals/Deal.h"
#include "game/framework/Utils.h"

namespace CardGame {

BuiltinRound OldDeals::ReadLine(std::string_view line) {
  const std::size_t from = line.find('[') + 1;  // 0 when there is none
  line = line.substr(from, line.find(']') - from);
  std::vector<std::string_view> fields = Utils::Split(line, ',');
  BuiltinRound round;
  round.steps = Utils::ParseInt(fields.back());
  fields.pop_back();
  std::vector<std::uint8_t> cards;
  for (const std::string_view field : fields) cards.push_back(static_cast<std::uint8_t>(Utils::ParseInt(field) - 1));
  if (!Spider::IsDeal(cards)) throw engine::Error("an old deal doesn't hold each card once");
  DealDatas datas;
  std::copy(cards.begin(), cards.end(), datas.begin());
  round.SetDatas(datas);
  return round;
}

static void AddList(std::vector<BuiltinRound>& rounds, std::string_view bundle, const std::string& asset,
                    Difficulty difficulty = Difficulty::Easy) {
  const std::string text = ResMgr::S()->LoadAsset<std::optional<std::string>>(bundle, asset).value_or("");
  for (const std::string_view line : Utils::Split(text, '\n')) {
    if (line.empty()) continue;
    try {
      BuiltinRound round = OldDeals::ReadLine(line);
      round.difficulty = difficulty;
      round.gameFile = asset;
      round.gameId = static_cast<int>(rounds.size());
      rounds.push_back(std::move(round));
    } catch (const engine::Error& error) {
      engine::Log::Warning(asset + ": " + error.what());
    }
  }
}

OldDeals OldDeals::Load() {
  constexpr const char* kOneSuit = "datas/Spider/card1";
  constexpr const char* kThreeSuits = "datas/Spider/card3";
  OldDeals deals;
  for (const Difficulty difficulty : {Difficulty::Easy, Difficulty::Standard, Difficulty::Hard, Difficulty::Expert}) {
    const auto place = static_cast<std::size_t>(difficulty);
    const int files = difficulty == Difficulty::Expert ? 2 : 3;
    for (int file = 1; file <= files; ++file) {
      const std::string asset = std::string(engine::NameOf(difficulty)) + std::to_string(file);
      AddList(deals.oneSuit[place], kOneSuit, asset, difficulty);
      AddList(deals.threeSuits[place], kThreeSuits, asset, difficulty);
    }
  }
  AddList(deals.challengeRounds, kOneSuit, "Challenge");
  AddList(deals.newPlayerRounds, kOneSuit, "NewPlayer");
  AddList(deals.newPlayerRoundsTestV2, kOneSuit, "NewPlayerV2");
  AddList(deals.classicWinRounds, kOneSuit, "ClassicWin");
  for (const BuiltinRound& round : deals.classicWinRounds) {
    for (std::size_t i = 0; i < 3; ++i)
      deals.classicWinRoundStepNums[i] += round.steps < 106 + 10 * static_cast<int>(i);
  }
  return deals;
}

}  // namespace CardGame

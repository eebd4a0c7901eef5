#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>

#include "game/cards/Const.h"
#include "game/cards/GameTypes.h"

namespace CardGame {

// The numbers of the 104 cards, in the order in which a table lays them out.
using DealDatas = std::array<std::uint8_t, Const::Spider::kCards>;

// The deal that a seed names, now and for ever: stored games and lists of deals refer to seeds.
DealDatas DealOfSeed(int seed);
// Numbers joined by commas. Throws engine::Error when they aren't a deal.
DealDatas DealOfText(std::string_view text);

// One prepared deal, from a list in assets/datas/spider.
struct BuiltinRound {
  // Computed when it is first asked for, unless the deal was given.
  const DealDatas& GetDatas() const;
  void SetDatas(const DealDatas& datas) { m_datas = datas; }
  std::string GetFullName() const;
  // Sorts deals by the steps that they take.
  static bool Comparer(const BuiltinRound& a, const BuiltinRound& b) { return a.steps < b.steps; }

  Spider::GameMode gameMode = Spider::GameMode::OneSuit;
  Spider::GameMode sGameMode = Spider::GameMode::OneSuit;  // carried along; the deal is the same in every mode
  Difficulty difficulty = Difficulty::Easy;
  int steps = 0;
  int randomSeed = 0;
  std::string gameFile;  // the list that it comes from
  int gameId = 0;        // its position there

 private:
  mutable std::optional<DealDatas> m_datas;
};

}  // namespace CardGame

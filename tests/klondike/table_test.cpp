#include "game/klondike/model/Table.h"

#include <gtest/gtest.h>

#include <numeric>

#include "engine/core/Error.h"
#include "game/klondike/model/SolitaireStep.h"
#include "tests/klondike/Position.h"

namespace CardGame::Solitaire {
namespace {

std::array<std::uint8_t, 52> SortedDeal() {
  std::array<std::uint8_t, 52> deal;
  std::iota(deal.begin(), deal.end(), 0);
  return deal;
}

TEST(KlondikeTable, IsLaidOutFromTheDeal) {
  const Table table(SortedDeal());
  EXPECT_EQ(Names(table.tableau.piles[0]), "AS");
  EXPECT_EQ(Names(table.tableau.piles[1]), "#2S 3S");
  EXPECT_EQ(Names(table.tableau.piles[6]), "#9H #XH #JH #QH #KH #AC 2C");
  EXPECT_EQ(table.hand.pile.GetCount(), 24);
  EXPECT_EQ(Names(table.hand.pile).substr(88), "#QD #KD");
  EXPECT_TRUE(table.IsPlayable());
  EXPECT_EQ(table.Serialize().substr(0, 24), "/////28-0,29-0,30-0,31-0");
}

TEST(KlondikeTable, IsKeptAsText) {
  Table table;
  const std::string text = Position{{"#KS 9H 8C", "", "#2D"}, "JD 4C", {3, 0, 1, 0}}.GetSnapshot();
  table.Deserialize(text);
  EXPECT_EQ(table.Serialize(), text);
  EXPECT_EQ(Names(table.foundation.piles[0]), "AS 2S 3S");
  for (const Card& card : table.cards) EXPECT_GE(card.pile->GetIndexOf(&card), 0);

  std::string other = Table(SortedDeal()).Serialize();
  const std::pair<const char*, const char*> damages[] = {
      {"28-0", "28"},    {"28-0", "28-2"},    {"28-0", "28-0-0"},  {"28-0", "52-0"},
      {"28-0", "-1-0"},  {"28-0", "29-0"},    {"28-0,", ""},       {"28-0", "x-0"},
      {"/////", "////"}, {"/////", "//////"}, {"28-0,", "28-0,,"}, {"28-0", "28000000000000-0"},
  };
  for (const auto& [from, to] : damages) {
    std::string damaged = other;
    damaged.replace(damaged.find(from), std::string(from).size(), to);
    EXPECT_THROW(table.Deserialize(damaged), engine::Error) << to;
    EXPECT_EQ(table.Serialize(), text) << to;
  }
}

TEST(KlondikeTable, KeepsTheFormOfStoredHistories) {
  Table table(SortedDeal());
  const std::string stored = R"([{"1":{"o":[{"2":[3,0,0,2,1,-1,-1]}],"s":2,"t":3}},)"
                             R"({"0":{"o":[{"0":[{"1":51},{"2":[2,0,3,0,1,-1,-1]}]}],"s":0,"t":6}},)"
                             R"({"1":{"o":[{"4":12}],"s":0,"t":7}},{"2":{"o":[],"s":64}}])";
  const SolitaireSteps steps = DeserializeHistory(table, stored);
  ASSERT_EQ(steps.size(), 4u);
  const auto& tap = dynamic_cast<const UserStep&>(*steps[0]);
  EXPECT_EQ(tap.solutionType, UserSolutionType::WasteToTableau);
  EXPECT_EQ(dynamic_cast<const OperationPileTrans&>(*tap.operations[0]).to, &table.tableau.piles[2]);
  EXPECT_EQ(SerializeHistory(steps), stored);

  const char* damages[] = {"{",
                           "7",
                           R"([{"1":{"o":[],"s":0}}])",
                           R"([{"1":{"s":0,"t":0}}])",
                           R"([{"1":{"o":[{"1":52}],"s":0,"t":0}}])",
                           R"([{"1":{"o":[{"2":[0,7,0,1,1,-1,-1]}],"s":0,"t":0}}])",
                           R"([{"1":{"o":[{"2":[6,0,0,1,1,-1,-1]}],"s":0,"t":0}}])",
                           R"([{"1":{"o":[{"3":["",""]}],"s":0,"t":0}}])"};
  for (const char* damaged : damages) EXPECT_THROW(DeserializeHistory(table, damaged), engine::Error) << damaged;
}

}  // namespace
}  // namespace CardGame::Solitaire

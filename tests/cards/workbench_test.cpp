#include <gtest/gtest.h>

#include "engine/core/Error.h"
#include "game/cards/model/Table.h"
#include "game/cards/solver/SolutionDefine.h"
#include "game/cards/workbench/OldDeals.h"
#include "game/cards/workbench/SolutionTree.h"
#include "tests/cards/Position.h"

namespace CardGame::Spider {
namespace {

TEST(SolutionTree, KnowsTheWayToEachStep) {
  const SolutionDefine define;
  const SpiderAISolutions solver(define);
  Table table(DealOfSeed(1), GameMode::OneSuit);
  const SolutionTree tree(solver.GetPredictSolutionList(table, {.nMove = 2}));
  std::size_t followers = 0;
  std::size_t waysBack = 0;
  for (const SolutionData& data : tree.nodes) {
    const SolutionTree::Path path = tree.GetMovePath(data);
    EXPECT_EQ(&tree.GetBeginMove(data), path.empty() ? &data : path.front());
    EXPECT_EQ(path.size(), static_cast<std::size_t>(2 - data.nMove));
    followers += tree.GetAllChildData(data).size();
    waysBack += path.size();
    EXPECT_FALSE(tree.IsRepeatMove(data)) << "it enters no position twice";
    EXPECT_FALSE(tree.CompareScore(data, data) || tree.CompareMovePath(data, data));
  }
  EXPECT_GT(followers, 0u);
  EXPECT_EQ(followers, waysBack);
}

TEST(SolidCards, AreNotDugOutFromUnderEachOther) {
  Table table({}, GameMode::FourSuit);
  table.Deserialize(Position{{"#KS !9H !8H 7C 6C"}}.GetSnapshot());
  Card* const six = table.tableau.piles[0].GetCardAtIndex(4);
  Card* const eight = table.tableau.piles[0].GetCardAtIndex(2);
  Card* const nine = table.tableau.piles[0].GetCardAtIndex(1);
  std::vector<Card*> cover;
  EXPECT_EQ(table.GetCoverCards(eight, cover), 1);
  EXPECT_EQ(cover, std::vector{six});
  EXPECT_EQ(table.GetCoverCards(nine, cover), -1);
  EXPECT_TRUE(cover.empty());

  std::map<Card::Value, Card*> solid;
  EXPECT_TRUE(SpiderAISolutions::TryAddSolidCards(table, solid, eight));
  EXPECT_EQ(six->eSortType, ECardSortType::Pending);
  EXPECT_FALSE(SpiderAISolutions::TryAddSolidCards(table, solid, nine));
  EXPECT_TRUE(SpiderAISolutions::TryAddSolidCards(table, solid, six));
  EXPECT_FALSE(SpiderAISolutions::TryAddSolidCards(table, solid, eight)) << "a solid card lies on it now";
  EXPECT_EQ(solid.size(), 2u);
}

TEST(OldDeals, TellTheirSteps) {
  std::string line = "[";
  for (int card = 104; card >= 1; --card) line += std::to_string(card) + ",";
  const BuiltinRound round = OldDeals::ReadLine(line + "117]\r");
  EXPECT_EQ(round.steps, 117);
  EXPECT_EQ(round.GetDatas().front(), 103);
  EXPECT_EQ(round.GetDatas().back(), 0);
  EXPECT_THROW(OldDeals::ReadLine(line + "1,117]"), engine::Error);
  EXPECT_THROW(OldDeals::ReadLine("[]"), engine::Error);
}

}  // namespace
}  // namespace CardGame::Spider

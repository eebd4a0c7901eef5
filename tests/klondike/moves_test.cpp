#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "game/klondike/moves/HintSolution.h"
#include "game/klondike/moves/MagicSolution.h"
#include "game/klondike/moves/ShuffleSolution.h"
#include "game/klondike/moves/UserSolutions.h"
#include "tests/klondike/Position.h"

namespace CardGame::Solitaire {
namespace {

class KlondikeMoves : public testing::Test {
 protected:
  void Lay(const Position& position) { table.Deserialize(position.GetSnapshot()); }
  Card* Get(const char* name) { return table.GetCard(static_cast<int>(Position::Find(name))); }
  std::shared_ptr<UserStep> Tap(const char* name, GameMode mode = GameMode::Draw1Card) {
    return UserAutomaticSolution::Find(Get(name), table, mode);
  }

  // What the piles hold after a step, those that are empty left out.
  std::string After(SolitaireStep& step) {
    step.Apply();
    std::string text;
    const auto tell = [&](const Pile& pile) {
      if (!pile.IsEmpty()) text += (text.empty() ? "" : " | ") + Names(pile);
    };
    for (const Pile& pile : table.tableau.piles) tell(pile);
    tell(table.waste.pile);
    step.Revert();
    return text;
  }

  Table table;
};

TEST_F(KlondikeMoves, ATapFindsTheBestPlace) {
  struct Case {
    const char* what;
    Position position;
    const char* card;
    UserSolutionType type;
    int scoreHints;
    const char* after;
  };
  using Type = UserSolutionType;
  const Case cases[] = {
      {"onto the foundation, and turns up",
       {{"#9C 3H", "4S"}, "", {0, 2}, ""},
       "3H",
       Type::TableauToFoundation,
       24,
       "9C | 4S"},
      {"takes along what lies on it", {{"#9C 6H 5S", "7S"}, "", {}, ""}, "6H", Type::TableauSwap, 16, "9C | 7S 6H 5S"},
      {"not onto the foundation from below", {{"2S AH", "3D"}, "", {1}, ""}, "2S", Type::TableauSwap, 0, "3D 2S AH"},
      {"a king to the first empty pile",
       {{"#9C KH", "", "7S", ""}, "", {}, ""},
       "KH",
       Type::TableauSwap,
       16,
       "9C | KH | 7S"},
      {"from the waste", {{"7S", "7C"}, "2D 6H", {}, ""}, "6H", Type::WasteToTableau, 2, "7S 6H | 7C | 2D"},
      {"from the waste onto the foundation", {{"2S"}, "2D AH", {}, ""}, "AH", Type::WasteToFoundation, 1, "2S | 2D"},
      {"back from a foundation", {{"3S"}, "", {0, 2}, ""}, "2H", Type::FoundationToTableau, 32, "3S 2H"},
      {"nowhere", {{"3S", "5H"}, "", {}, ""}, "3S", Type::NoSolution, 0, "3S | 5H"},
  };
  for (const Case& test : cases) {
    Lay(test.position);
    const auto step = Tap(test.card);
    ASSERT_TRUE(step) << test.what;
    EXPECT_EQ(step->solutionType, test.type) << test.what;
    EXPECT_EQ(step->scoreHints, test.scoreHints) << test.what;
    EXPECT_EQ(After(*step), test.after) << test.what;
  }
}

TEST_F(KlondikeMoves, ATapOnABuriedCardMeansNothing) {
  Lay({{"#9C 6H"}, "2D 5S", {2}, "#4D #8D"});
  for (const char* card : {"9C", "2D", "AS", "4D"}) EXPECT_FALSE(Tap(card)) << card;
}

TEST_F(KlondikeMoves, TheStockGivesWhatIsLeftAndIsTurnedOver) {
  Lay({{}, "5S", {}, "#4D #8D"});
  const auto draw = Tap("8D", GameMode::Draw3Cards);
  EXPECT_EQ(After(*draw), "5S 8D 4D");
  EXPECT_FALSE(UserAutomaticSolution::Find(&table.hand.pile, table));
  draw->Apply();
  const auto turn = UserAutomaticSolution::Find(&table.hand.pile, table);
  ASSERT_TRUE(turn);
  turn->Apply();
  EXPECT_EQ(Names(table.hand.pile), "#4D #8D #5S");
  EXPECT_EQ(turn->scoreHints, 4);
}

TEST_F(KlondikeMoves, ADragOffersEveryPlace) {
  Lay({{"2S", "AD", "KH", "", ""}, "", {0, 5, 0, 0}, ""});
  const auto targets = [&](const char* card) {
    std::vector<const Pile*> piles;
    for (const auto& step : UserManualSolution::Find(Get(card), table)) {
      piles.push_back(static_cast<const OperationPileTrans&>(*step->operations.front()).to);
    }
    return piles;
  };
  const auto& foundations = table.foundation.piles;
  EXPECT_THAT(targets("AD"),
              testing::ElementsAre(&foundations[3], &foundations[2], &foundations[0], &table.tableau.piles[0]));
  EXPECT_EQ(targets("KH").size(), 4u);
  EXPECT_THAT(targets("2S"), testing::IsEmpty());
}

TEST_F(KlondikeMoves, HintsNameEveryMoveAndTheDrawLast) {
  struct Case {
    const char* what;
    Position position;
    std::vector<std::pair<ComSolutionType, const char*>> hints;
  };
  using Type = ComSolutionType;
  const Case cases[] = {
      {"a run that fits two piles",
       {{"#9C 6H 5S", "7S", "7C"}, "", {}, ""},
       {{Type::TableauSwapSingle, "9C | 7S 6H 5S | 7C"}, {Type::TableauSwapSingle, "9C | 7S | 7C 6H 5S"}}},
      {"a king on the table's ground stays",
       {{"KH 5C", "#9C KD", ""}, "", {}, ""},
       {{Type::TableauSwapSingle, "KH 5C | 9C | KD"}}},
      {"frees a card for its foundation",
       {{"#KC 4H 3S", "4D"}, "", {0, 3}, ""},
       {{Type::TableauSwapComplex, "KC | 4D 3S"}}},
      {"brings a card back",
       {{"9S", "#KC 6H"}, "5H 7C", {0, 0, 0, 8}, ""},
       {{Type::FoundationBackflow, "9S 8D 7C 6H | KC | 5H"}, {Type::WasteToHand, "9S | #KC 6H"}}},
      {"the waste, then the stock",
       {{"7S"}, "6H", {}, "#2D"},
       {{Type::WasteToTableau, "7S 6H"}, {Type::Draw, "7S | 6H 2D"}}},
      {"the waste turned over", {{"7S"}, "2H 3C", {}, ""}, {{Type::WasteToHand, "7S"}}},
      {"nothing", {{"7S"}, "", {}, ""}, {}},
  };
  for (const Case& test : cases) {
    Lay(test.position);
    std::vector<std::pair<ComSolutionType, std::string>> found;
    for (const auto& step : HintSolution::Find(table, GameMode::Draw1Card)) {
      found.emplace_back(step->solutionType, After(*step));
    }
    const std::vector<std::pair<ComSolutionType, std::string>> wanted(test.hints.begin(), test.hints.end());
    EXPECT_EQ(found, wanted) << test.what;
  }
}

TEST_F(KlondikeMoves, TheWandFetchesTheNextCardFromAnywhere) {
  struct Case {
    Position position;
    const char* card;
    int scoreHints;
    const char* after;
  };
  const Case cases[] = {
      {{{"#9C #AS 5H"}, "", {}, ""}, "AS", 64, "#9C 5H"},
      {{{"#9C AS"}, "", {}, ""}, "AS", 80, "9C"},
      {{{"7H 3S 2D"}, "", {2, 2, 2, 1}, ""}, "2D", 64, "7H 3S"},
      {{{}, "5H 2S 8D", {1, 1, 1, 1}, ""}, "2S", 64, "5H 8D"},
  };
  for (const Case& test : cases) {
    Lay(test.position);
    const auto step = MagicSolution::Find(table);
    ASSERT_TRUE(step) << test.card;
    EXPECT_EQ(step->targetCard, Get(test.card));
    EXPECT_EQ(step->scoreHints, test.scoreHints) << test.card;
    EXPECT_EQ(After(*step), test.after);
    step->Apply();
    EXPECT_TRUE(step->targetCard->faceUp);
  }
}

TEST_F(KlondikeMoves, AShuffleOnlyMovesWhatCantBeSeen) {
  Lay({{"KS", "#2S QH", "#3S #4S JC", "#5S #6S #7S XD"}, "2H 3H 4H"});
  const std::string before = table.Serialize();
  engine::Random::Seed(1);
  const auto step = ShuffleSolution::Find(table);
  ASSERT_TRUE(step);
  EXPECT_EQ(table.Serialize(), before);
  step->operations[0]->Apply();
  EXPECT_EQ(table.shuffleArea.pile.GetCount(), 48);
  step->operations[1]->Apply();
  EXPECT_NE(table.Serialize(), before);
  std::string shape;
  for (const Pile& pile : table.tableau.piles) {
    for (const Card* card : pile.cards) shape += card->faceUp ? card->GetDescription2().substr(2) + " " : "# ";
  }
  EXPECT_EQ(shape, "1_K # 2_Q # # 3_J # # # 4_X ");
  EXPECT_EQ(table.waste.pile.GetCount(), 3);
  for (const Card* card : table.waste.pile.cards) EXPECT_TRUE(card->faceUp);
  step->Revert();
  EXPECT_EQ(table.Serialize(), before);

  Lay({{"KS"}, "2H"});
  EXPECT_FALSE(ShuffleSolution::Find(table));  // nothing lies closed on the tableau
}

}  // namespace
}  // namespace CardGame::Solitaire

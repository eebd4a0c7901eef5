#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>

#include "engine/core/Error.h"
#include "game/cards/deals/BuiltinRound.h"
#include "game/cards/deals/SeededRandom.h"

namespace CardGame {
namespace {

using testing::ElementsAre;

std::vector<int> Samples(int seed) {
  SeededRandom random(seed);
  std::vector<int> samples;
  for (int i = 0; i < 5; ++i) samples.push_back(random.InternalSample());
  return samples;
}

TEST(SeededRandom, GivesTheNumbersOfEveryVersionBefore) {
  EXPECT_THAT(Samples(0), ElementsAre(1559595546, 1755192844, 1649316166, 1198642031, 442452829));
  EXPECT_THAT(Samples(1), ElementsAre(534011718, 237820880, 1002897798, 1657007234, 1412011072));
  constexpr int kLowest = std::numeric_limits<int>::min();
  EXPECT_EQ(Samples(kLowest), Samples(kLowest + 1));
  EXPECT_EQ(Samples(kLowest), Samples(std::numeric_limits<int>::max()));
  EXPECT_THROW(SeededRandom(0).Next(2, 1), engine::Error);
}

std::vector<int> Part(const DealDatas& deal, std::size_t from, std::size_t count) {
  return {deal.begin() + static_cast<long>(from), deal.begin() + static_cast<long>(from + count)};
}

TEST(DealOfSeed, IsTheSameForEver) {
  EXPECT_THAT(Part(DealOfSeed(0), 0, 10), ElementsAre(15, 36, 23, 99, 29, 64, 75, 42, 78, 48));
  EXPECT_THAT(Part(DealOfSeed(0), 100, 4), ElementsAre(33, 22, 17, 70));
  EXPECT_THAT(Part(DealOfSeed(1), 0, 10), ElementsAre(87, 33, 93, 10, 61, 37, 82, 57, 64, 92));
  EXPECT_THAT(Part(DealOfSeed(1), 100, 4), ElementsAre(13, 34, 41, 68));
  EXPECT_EQ(DealOfSeed(-77), DealOfSeed(77));
}

// In some deals two cards draw the same key, and then only the sort decides.
TEST(DealOfSeed, StaysTheSameWhereTwoKeysAreEqual) {
  EXPECT_THAT(Part(DealOfSeed(93754), 78, 2), ElementsAre(29, 98));
  EXPECT_THAT(Part(DealOfSeed(2091274), 65, 2), ElementsAre(66, 4));
  EXPECT_THAT(Part(DealOfSeed(3735803), 11, 2), ElementsAre(74, 47));
}

TEST(DealOfText, TakesOnlyEachCardOnce) {
  std::string text = "0";
  for (int i = 1; i < 104; ++i) text += ", " + std::to_string(i);
  EXPECT_EQ(DealOfText(text + "\r")[103], 103);
  EXPECT_THROW(DealOfText(text + ",7"), engine::Error);
  EXPECT_THROW(DealOfText(text.substr(0, text.size() - 5)), engine::Error);
  EXPECT_THROW(DealOfText("x" + text.substr(4)), engine::Error);
}

TEST(BuiltinRound, KeepsTheDealThatItWasGiven) {
  BuiltinRound round;
  round.randomSeed = 5;
  round.gameId = 2;
  EXPECT_EQ(round.GetFullName(), "OneSuit_Easy_2_5");
  EXPECT_EQ(round.GetDatas(), DealOfSeed(5));
  EXPECT_EQ(&round.GetDatas(), &round.GetDatas());
  round.SetDatas(DealOfSeed(1));
  EXPECT_EQ(round.GetDatas(), DealOfSeed(1));
}

}  // namespace
}  // namespace CardGame

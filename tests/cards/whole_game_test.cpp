#include <gtest/gtest.h>

#include <set>

#include "game/cards/deals/BuiltinRound.h"
#include "game/cards/solver/SpiderSolutions.h"
#include "tests/cards/Position.h"

namespace CardGame::Spider {
namespace {

// A player who does what the hints say, and never the same position twice.
class HintedGame {
 public:
  explicit HintedGame(int seed) { round.InitByDatas(DealOfSeed(seed), GameMode::OneSuit); }

  bool Play() {
    while (round.GetStatus() != Round::Status::Win) {
      if (round.GetMoves() > 1000) return false;
      if (round.AutoComplete()) {
        while (round.DoAutoCompleteStep()) round.CheckCollect();
      } else if (!FollowHint() && !FillEmptyPile() && !round.OnPileClick()) {
        return false;
      }
      round.CheckCollect();
      round.RefreshStatus();
    }
    return true;
  }

  Round round;

 private:
  bool FollowHint() {
    for (const auto& hint : round.HintMoves()) {
      if (!hint->operations.empty() && Try(hint)) return true;
    }
    return false;
  }
  bool FillEmptyPile() {
    for (const auto& step : SpiderSolutions::GetMoveToEmptySteps(*round.GetTable())) {
      if (Try(step)) return true;
    }
    return false;
  }
  bool Try(const std::shared_ptr<UserStep>& step) {
    step->Apply();
    const bool isNew = m_seen.insert(round.GetTable()->Serialize()).second;
    step->Revert();
    if (isNew) round.OnDragEnd(step);
    return isNew;
  }

  std::set<std::string> m_seen;
};

TEST(WholeGame, IsOftenWonByHints) {
  TestHost host;
  int won = 0;
  for (int seed = 0; seed < 20; ++seed) {
    HintedGame game(seed);
    if (!game.Play()) continue;
    ++won;
    EXPECT_EQ(game.round.GetCollectionPileCount(), 8);
    EXPECT_GE(game.round.GetScore(), 8 * 120 + 440);
    EXPECT_TRUE(game.round.ShowWinAnimation());
    EXPECT_TRUE(game.round.EndWinAnimation());
  }
  EXPECT_GE(won, 8);
}

}  // namespace
}  // namespace CardGame::Spider

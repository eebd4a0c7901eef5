#include "game/klondike/round/ScoreRule.h"

namespace CardGame::Solitaire {

static constexpr PointRule::Points kPoints = {10, 5, 0, 10, 5, -10, 0, 0};

constinit const ScoreRule ScoreRule::Standard1Card(kPoints, 700000);
constinit const ScoreRule ScoreRule::Standard3Cards(kPoints, 700000);

}  // namespace CardGame::Solitaire

#include "game/cards/round/ScoreRule.h"

namespace CardGame::Spider {

static constexpr PointRule::Points kPoints = {10, 120, 0, 0, 10};

constinit const ScoreRule ScoreRule::StandardSingleSuit(kPoints, 2000000);
constinit const ScoreRule ScoreRule::StandardComplexSuit(kPoints, 2000000);

}  // namespace CardGame::Spider

#pragma once
#include "game/table/piles/AnimationPile.h"

namespace CardGame::Spider {

class SpiderAnimationPile : public AnimationPile {};

}  // namespace CardGame::Spider

#pragma once
#include "game/table/piles/BlinkingPile.h"

namespace CardGame::Spider {

// A deal of the stock.
class SpiderHandPile : public BlinkingPile {};

}  // namespace CardGame::Spider

#pragma once
#include "game/table/piles/PileUI.h"

namespace CardGame::Spider {

// Shows the copies of cards that a hint moves.
class SpiderHintPile : public PileUI {};

}  // namespace CardGame::Spider

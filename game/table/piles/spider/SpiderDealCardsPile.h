#pragma once
#include "game/table/piles/PileUI.h"

namespace CardGame::Spider {

// Where all cards wait for a deal.
class SpiderDealCardsPile : public PileUI {};

}  // namespace CardGame::Spider

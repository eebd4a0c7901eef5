#pragma once
#include "game/cards/model/Unit.h"

namespace CardGame {

// An area of a table that groups piles. Its index is the region's number.
class Region : public Unit {
 protected:
  using Unit::Unit;
  ~Region() = default;
};

}  // namespace CardGame

#pragma once
#include "game/table/piles/PileUI.h"

namespace CardGame::Solitaire {

class SolitaireHintPile : public PileUI {};

}  // namespace CardGame::Solitaire

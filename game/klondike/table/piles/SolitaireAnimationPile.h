#pragma once
#include "game/table/piles/AnimationPile.h"

namespace CardGame::Solitaire {

class SolitaireAnimationPile : public AnimationPile {};

}  // namespace CardGame::Solitaire

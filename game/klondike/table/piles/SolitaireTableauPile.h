#pragma once
#include "game/table/piles/ColumnPile.h"

namespace CardGame::Solitaire {

class SolitaireTableauPile : public ColumnPile {
 protected:
  void PlaceCards() override;

 private:
  // How far the next card stands below a closed and an open one, where there is room.
  float kCardBackDefaultInterval = 30;
  float kCardFaceDefaultInterval = 70;
  FIELDS(kCardBackDefaultInterval, kCardFaceDefaultInterval)
};

}  // namespace CardGame::Solitaire

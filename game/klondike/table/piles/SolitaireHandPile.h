#pragma once
#include "game/klondike/table/piles/SolitaireMarkedPile.h"

namespace CardGame::Solitaire {

// The stock.
class SolitaireHandPile : public SolitaireMarkedPile {
 protected:
  engine::SpritePtr GetMark(const TableBg& art) const override { return art.GetAreaIconHandResource(); }
};

}  // namespace CardGame::Solitaire

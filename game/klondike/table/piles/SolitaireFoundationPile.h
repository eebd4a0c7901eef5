#pragma once
#include "game/klondike/table/piles/SolitaireMarkedPile.h"

namespace CardGame {
class CollectionEffect;
}

namespace CardGame::Solitaire {

// Where a suit is built up.
class SolitaireFoundationPile : public SolitaireMarkedPile {
 public:
  // In the suit of its cards.
  void PlayCollectionEffect();

 protected:
  engine::SpritePtr GetMark(const TableBg& art) const override { return art.GetAreaIconFoundationResource(); }

 private:
  engine::Ref<CollectionEffect> m_collectionEffect;
  FIELDS(m_collectionEffect)
};

}  // namespace CardGame::Solitaire

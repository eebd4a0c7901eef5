#pragma once
#include "game/table/piles/PileUI.h"

namespace CardGame {
class CollectionEffect;
}

namespace CardGame::Spider {

class SpiderCollectionPile : public PileUI {
 public:
  // In the suit of its run.
  void PlayCollectionEffect();

 private:
  engine::Ref<CollectionEffect> m_collectionEffect;
  FIELDS(m_collectionEffect)
};

}  // namespace CardGame::Spider

#pragma once
#include "game/table/piles/PileUI.h"

namespace CardGame {
class CollectionEffect;
}

namespace CardGame::Spider {

class SpiderCollectionPile : public PileUI {
 public:
  void AddCard(const engine::Ref<CardUI>& card) override {
    PileUI::AddCard(card);
    CoverLowerCards();
  }
  // In the suit of its run.
  void PlayCollectionEffect();

 private:
  engine::Ref<CollectionEffect> m_collectionEffect;
  FIELDS(m_collectionEffect)
};

}  // namespace CardGame::Spider

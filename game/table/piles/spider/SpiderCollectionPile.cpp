#include "game/table/piles/spider/SpiderCollectionPile.h"

#include "engine/scene/Register.h"
#include "game/cards/model/Pile.h"
#include "game/table/CollectionEffect.h"

namespace CardGame::Spider {

COMPONENT(SpiderCollectionPile)

void SpiderCollectionPile::PlayCollectionEffect() {
  if (m_collectionEffect && pileInfo && !pileInfo->IsEmpty()) m_collectionEffect->Play(pileInfo->cards.front()->suit);
}

}  // namespace CardGame::Spider

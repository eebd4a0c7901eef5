#include "game/table/piles/SpiderAnimationPile.h"

#include "engine/scene/Register.h"
#include "game/table/CardUI.h"

namespace CardGame::Spider {

COMPONENT(SpiderAnimationPile)

void SpiderAnimationPile::AddCard(const engine::Ref<CardUI>& card) {
  if (!m_rtCardsContainer) return;
  m_cards.push_back(card);
  card->SetToParent(m_rtCardsContainer);
  card->ReloadCard(false);
  card->SetCovered(false);
  card->GetObject()->SetLocalScale({1, 1, 1});
}

void SpiderAnimationPile::ShowArea() {
  m_rtCardsContainer->SetLocalPosition({0, 0, 0});
  m_rtCardsContainer->SetLocalAngles({0, 0, 0});
}

}  // namespace CardGame::Spider

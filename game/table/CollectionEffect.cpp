#include "game/table/CollectionEffect.h"

#include "engine/scene/Register.h"
#include "engine/ui/ParticleSystem.h"

namespace CardGame {

COMPONENT(CollectionEffect)

void CollectionEffect::Play(Card::Suit suit) {
  GetObject()->SetActive(true);
  if (const auto index = static_cast<std::size_t>(suit); index < m_materials.size()) {
    m_particleSystem->SetSprite(m_materials[index]);
  }
  m_particleSystem->Play();
}

}  // namespace CardGame

#pragma once
#include <vector>

#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"
#include "game/cards/model/Card.h"

namespace engine {
class ParticleSystem;
}

namespace CardGame {

// The burst over a collection pile when a run has landed on it.
class CollectionEffect : public engine::Component {
 public:
  void Play(Card::Suit suit);

 private:
  std::vector<engine::SpritePtr> m_materials;  // one for each suit
  engine::Ref<engine::ParticleSystem> m_particleSystem;
  FIELDS(m_materials, m_particleSystem)
};

}  // namespace CardGame

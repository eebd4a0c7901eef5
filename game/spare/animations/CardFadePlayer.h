#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"

namespace engine {
class Tween;
}

namespace CardGame {
class CardUI;
}

namespace Ani3D {

enum class CardFadeAni { Upwards, UFOFade, FlyApart };
ENUM_NAMES(CardFadeAni, Upwards, UFOFade, FlyApart)

// Lets piles of cards leave by themselves, for a show without a table: up and out of sight, or turning into one point.
// The last pile goes first, and of each pile the last two cards.
class CardFadePlayer {
 public:
  // Card j of pile i is the one at i * cards + j.
  using Cards = std::vector<engine::Ref<CardGame::CardUI>>;
  CardFadePlayer(int piles, int cards, Cards renderCards, glm::vec3 endPos)
      : m_piles(piles), m_cards(cards), m_renderCards(std::move(renderCards)), m_endPos(endPos) {}

  void PlayFadeAni(CardFadeAni kind);
  void StopAni();

 private:
  void Rise(const engine::Ref<CardGame::CardUI>& card, float delay);
  void Vanish(const engine::Ref<CardGame::CardUI>& card, float delay);

  const int m_piles;
  const int m_cards;
  const Cards m_renderCards;
  const glm::vec3 m_endPos;
  std::vector<engine::Ref<engine::Tween>> m_tweens;
};

}  // namespace Ani3D

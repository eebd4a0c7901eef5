#pragma once
#include <array>

#include "game/table/CardUI.h"
#include "game/table/animations/TableAnimation.h"

namespace engine {
class Tween;
}

namespace CardGame {
class AnimationPile;
}

namespace CardGame::Spider {

// Complete runs fly to their collection piles, card after card, straight or in a curve as chance has it.
class TableAnimationCollection : public TableAnimation {
 public:
  // Thirteen cards for each run. The magic wand's lie in reverse.
  TableAnimationCollection(AnimationTag aTag, std::shared_ptr<CardUIs> cardUIs, bool isMagic)
      : TableAnimation(aTag), m_cardUIs(std::move(cardUIs)), m_isMagic(isMagic) {}

 protected:
  void Start() override;
  void Stop() override;

 private:
  std::array<glm::vec3, 2> GetRoom(const engine::Object& card) const;
  void FlyRun(CardUIs run, AnimationPile& animationPile, float delay, bool curved);
  void OnCardArrived(CardUI& card);

  const std::shared_ptr<CardUIs> m_cardUIs;
  const bool m_isMagic;
  std::size_t m_flyingCount = 0;
  bool m_playedEffect = false;
  std::vector<engine::Ref<engine::Tween>> m_tweens;
};

}  // namespace CardGame::Spider

#pragma once
#include <glm/vec3.hpp>

#include "game/table/animations/TableAnimation.h"

namespace engine {
class Tween;
}

namespace CardGame {

// How the cards of a table fall.
struct WinFall {
  CardUIs cards;        // the last one falls first
  int columns = 0;      // that fall side by side
  float maxOffset = 0;  // the way aside, for the first column
  float interval = 0;   // what each column has less; also how far chance moves a card to either side
  glm::vec3 ground{0, 0, 0};
};

// A win animation in which all cards fall and bounce. Cancelled, it reports its end.
class TableAnimationWinFall : public TableAnimation {
 public:
  // A display is a silent preview.
  TableAnimationWinFall(AnimationTag aTag, bool aDisplay) : TableAnimation(aTag), bDisplay(aDisplay) {}
  // Without its ground it ends.
  void Refit() override;

 protected:
  void Start() override;
  void Stop() override;

 private:
  void Gather();
  // Where a fallen card's bottom edge rests, as an anchored position.
  static float FindGround(const WinFall& fall);

  const bool bDisplay;
  float m_ground = 0;
  std::vector<engine::Ref<engine::Tween>> m_listTweener;
};

}  // namespace CardGame

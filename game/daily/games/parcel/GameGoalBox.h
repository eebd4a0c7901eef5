#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}

// A parcel that looks in beside the finished runs: the first three fill its stars, and then it is to be opened. Only
// for some players, see Player::IsGameGoalEnable.
class GameGoalBox : public engine::Component {
 public:
  static inline engine::Ref<GameGoalBox> S;

  // A run was finished. Each star comes at most once in a round, also in one that goes on another day.
  void OnCollectPile();

 protected:
  void OnCreate() override;
  void OnFrame() override;

 private:
  engine::Routine PlayAnim(int collectCount);

  engine::Ref<engine::Animator> m_BoxAnim;
  FIELDS(m_BoxAnim)
};

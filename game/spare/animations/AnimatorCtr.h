#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}

// Lets an animator play for a while, again and again.
class AnimatorCtr : public engine::Component {
 public:
  float delay = 0;                         // before the first time
  float duration = 0.3f;                   // of playing
  float interval = 3;                      // of rest
  engine::Ref<engine::Animator> animator;  // that of its object unless set
  bool resetScaleWhenStop = false;
  bool resetRotationWhenStop = false;

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Execute();
  void StopExe();

  glm::vec3 m_localScale{1, 1, 1};
  glm::vec3 m_localEulerAngles{0, 0, 0};
  FIELDS(delay, duration, interval, animator, resetScaleWhenStop, resetRotationWhenStop)
};

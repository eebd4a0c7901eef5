#pragma once
#include "engine/scene/Component.h"

// Moves its object straight to a local place, and is gone when it has arrived.
class Move2d : public engine::Component {
 public:
  glm::vec2 to{0, 0};
  float duration = 0;

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  glm::vec2 m_units{0, 0};  // a second
  float m_delta = 0;
  bool m_stopped = false;
  FIELDS(to, duration)
};

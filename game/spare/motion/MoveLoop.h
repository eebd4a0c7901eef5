#pragma once
#include "engine/scene/Component.h"

// Lets its object bounce between local bounds for a while, and puts it back.
class MoveLoop : public engine::Component {
 public:
  float velocityX = 0;  // a second; an axis without any stands still
  float minX = 0;
  float maxX = 0;
  float velocityY = 0;
  float minY = 0;
  float maxY = 0;
  float timer = 0;  // seconds left

 protected:
  void OnStart() override;
  void OnFrame() override;
  void OnDestroy() override;

 private:
  glm::vec3 m_oriPos{0, 0, 0};
  FIELDS(velocityX, minX, maxX, velocityY, minY, maxY, timer)
};

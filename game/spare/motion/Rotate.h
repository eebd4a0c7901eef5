#pragma once
#include "engine/scene/Component.h"

// Spins its object about the z axis, clockwise, and puts it back.
class Rotate : public engine::Component {
 public:
  float GetRotateDegrees(float seconds) const;

  bool forever = false;
  float rotateTime = 0;  // seconds left
  int rotateSpeed = 60;  // degrees a second
  int direction = 1;     // -1 is counter-clockwise
  float speedFactor = 1;

 protected:
  void OnStart() override { m_oriLocalEulerAngles = GetObject()->GetLocalAngles(); }
  void OnFrame() override;

 private:
  glm::vec3 m_oriLocalEulerAngles{0, 0, 0};
  FIELDS(forever, rotateTime, rotateSpeed, direction, speedFactor)
};

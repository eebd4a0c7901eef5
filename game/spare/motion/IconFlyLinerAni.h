#pragma once
#include "engine/scene/Component.h"

// A small icon that can fly straight from one point of the world to another; its object ends there.
class IconFlyLinerAni : public engine::Component {
 public:
  void SetCoinsFly(glm::vec3 startPos, glm::vec3 endPos);
  void AlphaChage(float t);  // 0 to 1, of its image
  static glm::vec3 CalculateLinerPoint(float t, glm::vec3 p0, glm::vec3 p3) { return p0 + (p3 - p0) * t; }

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  void StopFly();

  glm::vec3 m_p0{0, 0, 0};
  glm::vec3 m_p3{0, 0, 0};
  float m_t = 0;  // 1 is the end
  bool m_isFlying = false;
};

#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

// Shakes a camera's picture for a moment, whenever somebody asks for it.
class ScreenShake : public engine::Component {
 public:
  static inline bool isShake = false;

  engine::Ref<engine::Camera> cam;
  float shakeTime = 0.5f;
  float shakeDelta = 0.01f;  // a part of the screen

 protected:
  void OnStart() override { Rewind(); }
  void OnFrame() override;

 private:
  void Rewind();

  float m_timer = 0;
  float m_frameTime = 0;
  FIELDS(cam, shakeTime, shakeDelta)
};

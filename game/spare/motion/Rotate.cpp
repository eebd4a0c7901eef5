#include "game/spare/motion/Rotate.h"

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"

COMPONENT(Rotate)

void Rotate::OnFrame() {
  if (rotateTime > 0 || forever) {
    rotateTime -= engine::Clock::DeltaTime();
    const float angle = glm::radians(GetRotateDegrees(engine::Clock::DeltaTime()));
    const auto turn = glm::angleAxis(angle, glm::vec3(0, 0, 1));
    GetObject()->SetLocalRotation(GetObject()->GetLocalRotation() * turn);
  } else if (GetObject()->GetLocalAngles() != m_oriLocalEulerAngles) {
    GetObject()->SetLocalAngles(m_oriLocalEulerAngles);
  }
}

float Rotate::GetRotateDegrees(float seconds) const {
  return -speedFactor * static_cast<float>(rotateSpeed * direction) * seconds;
}

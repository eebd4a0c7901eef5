#include "game/spare/motion/MoveLoop.h"

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"
#include "game/spare/motion/Bounce.h"

COMPONENT(MoveLoop)

void MoveLoop::OnStart() {
  m_oriPos = GetObject()->GetLocalPosition();
  if (const auto parent = GetObject()->GetParent()) {
    velocityX *= parent->GetLocalScale().x;
    velocityY *= parent->GetLocalScale().y;
  }
}

void MoveLoop::OnFrame() {
  const float seconds = engine::Clock::DeltaTime();
  if (timer <= 0) {
    if (GetObject()->GetLocalPosition() != m_oriPos) GetObject()->SetLocalPosition(m_oriPos);
    return;
  }
  timer -= seconds;
  glm::vec3 place = GetObject()->GetLocalPosition();
  Bounce(place.x, velocityX, minX, maxX, seconds);
  Bounce(place.y, velocityY, minY, maxY, seconds);
  GetObject()->SetLocalPosition(place);
}

void MoveLoop::OnDestroy() { GetObject()->SetLocalPosition(m_oriPos); }

#include "game/spare/motion/MoveLoopRect.h"

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"
#include "game/spare/motion/Bounce.h"

COMPONENT(MoveLoopRect)

void MoveLoopRect::OnFrame() {
  if (velocityX == 0 && velocityY == 0) return;
  const float seconds = engine::Clock::DeltaTime();
  glm::vec2 place = rectTrans->GetAnchoredPosition();
  Bounce(place.x, velocityX, m_oriPos.x - offsetX, m_oriPos.x + offsetX, seconds);
  Bounce(place.y, velocityY, m_oriPos.y - offsetY, m_oriPos.y + offsetY, seconds);
  rectTrans->SetAnchoredPosition(place);
}

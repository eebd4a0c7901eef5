#include "game/daily/games/wheels/UISpinPointer.h"

#include "engine/core/Clock.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Register.h"
#include "game/daily/games/wheels/WheelFace.h"

namespace UI_B {

COMPONENT(UISpinPointer)

// In degrees. The first peg stands half a gap from the top, and touches the pointer a little before it is there.
static constexpr int kPegs = 15;
static constexpr float kGap = 360.0f / kPegs;
static constexpr float kTouch = 5;
static constexpr float kAside = 50;

void UISpinPointer::OnFrame() {
  const int passed = static_cast<int>((m_wheel->GetTurn() + kGap / 2 + kTouch) / kGap) % kPegs;
  const int more = (passed - std::exchange(m_passed, passed) + kPegs) % kPegs;
  if (more > 0 && more < kPegs / 2) return Knock();  // otherwise the wheel draws back
  const float angle = GetObject()->GetLocalAngles().z;
  if (m_bCollision || angle == 0) return;
  GetObject()->SetLocalAngles({0, 0, std::max(0.0f, angle - m_rotationSpeed * engine::Clock::DeltaTime())});
}

void UISpinPointer::Knock() {
  knocked();
  m_bCollision = true;
  const auto pointer = GetObject();
  engine::Tween::KillOf(pointer);
  const float seconds = (kAside - pointer->GetLocalAngles().z) / 500 * 1.5f;
  engine::RotateToAngles(pointer, {0, 0, kAside}, seconds)->SetEase(engine::Ease::OutSine)->OnComplete([this] {
    m_bCollision = false;
  });
}

}  // namespace UI_B

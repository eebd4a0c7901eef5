#include "game/spare/motion/IconFlyLinerAni.h"

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"
#include "engine/ui/Image.h"

COMPONENT(IconFlyLinerAni)

static constexpr float kFlyDuration = 0.5f;

void IconFlyLinerAni::OnStart() { GetObject()->SetLocalScale({0.6f, 0.6f, 1}); }

void IconFlyLinerAni::SetCoinsFly(glm::vec3 startPos, glm::vec3 endPos) {
  m_p0 = startPos;
  m_p3 = endPos;
  m_isFlying = true;
  CallLater(engine::Bind<&IconFlyLinerAni::StopFly>(this), kFlyDuration);
}

void IconFlyLinerAni::AlphaChage(float t) {
  if (const auto image = Get<engine::Image>()) image->SetAlpha(t);
}

void IconFlyLinerAni::OnFrame() {
  if (!m_isFlying) return;
  m_t += engine::Clock::DeltaTime() / kFlyDuration;
  GetObject()->SetPosition(CalculateLinerPoint(m_t, m_p0, m_p3));
}

void IconFlyLinerAni::StopFly() {
  m_isFlying = false;
  GetObject()->Destroy();
}

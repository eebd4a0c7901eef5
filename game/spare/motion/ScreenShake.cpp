#include "game/spare/motion/ScreenShake.h"

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Register.h"

COMPONENT(ScreenShake)

static constexpr float kInitFrameTime = 0.03f;
static constexpr float kFps = 20;

void ScreenShake::Rewind() {
  m_timer = shakeTime;
  m_frameTime = kInitFrameTime;
}

void ScreenShake::OnFrame() {
  if (!isShake || m_timer <= 0) return;
  m_timer -= engine::Clock::DeltaTime();
  if (m_timer <= 0) {
    cam->SetViewport({{0, 0}, {1, 1}});
    isShake = false;
    Rewind();
    return;
  }
  m_frameTime += engine::Clock::DeltaTime();
  if (m_frameTime <= 1 / kFps) return;
  m_frameTime = 0;
  const float x = engine::Random::Range(-shakeDelta, shakeDelta);
  const float y = engine::Random::Range(-shakeDelta, shakeDelta);
  cam->SetViewport({{x, y}, {1, 1}});
}

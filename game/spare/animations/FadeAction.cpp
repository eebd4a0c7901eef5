#include "game/spare/animations/FadeAction.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"
#include "engine/ui/Graphic.h"

COMPONENT(FadeAction)

void FadeAction::OnCreate() {
  if (fadeChild) {
    m_graphics = GetObject()->GetAllBelow<engine::Graphic>();
  } else if (const auto graphic = Get<engine::Graphic>()) {
    m_graphics = {graphic};
  }
}

void FadeAction::OnStart() {
  m_fadeSpeed = (maxOpacity - minOpacity) / fadeTime;
  if (!m_graphics.empty()) m_oldAlpha = m_graphics.front()->GetAlpha();
  StartRoutine(WaitForStart());
}

engine::Routine FadeAction::WaitForStart() {
  co_await engine::Seconds(startDelay);
  m_isStart = true;
}

void FadeAction::OnFrame() {
  if (!m_isStart || m_graphics.empty()) return;
  if (!fading && times <= 0 && times != -1) {
    if (restore) SetAlpha(m_oldAlpha);
    return;
  }
  const float alpha = m_graphics.front()->GetAlpha() + engine::Clock::DeltaTime() * m_fadeSpeed;
  if (alpha <= minOpacity || alpha >= maxOpacity) {
    m_fadeSpeed = -m_fadeSpeed;
    if (times > 0) --times;
  }
  SetAlpha(std::clamp(alpha, minOpacity, maxOpacity));
}

void FadeAction::SetAlpha(float alpha) {
  for (const auto& graphic : m_graphics) {
    if (graphic && graphic->GetAlpha() != alpha) graphic->SetAlpha(alpha);
  }
}

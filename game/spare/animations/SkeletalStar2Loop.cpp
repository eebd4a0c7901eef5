#include "game/spare/animations/SkeletalStar2Loop.h"

#include "engine/motion/Animator.h"
#include "engine/scene/Register.h"

COMPONENT(SkeletalStar2Loop)

void SkeletalStar2Loop::OnStart() {
  m_animator = Get<engine::Animator>();
  if (m_animator) m_animator->Play(startAnimName);
}

void SkeletalStar2Loop::OnFrame() {
  if (!m_animator || m_animator->GetNormalizedTime() < 1) return;
  std::exchange(m_animator, nullptr)->Play(loopAnimName);
}

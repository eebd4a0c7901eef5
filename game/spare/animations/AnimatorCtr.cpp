#include "game/spare/animations/AnimatorCtr.h"

#include "engine/motion/Animator.h"
#include "engine/scene/Register.h"

COMPONENT(AnimatorCtr)

void AnimatorCtr::OnCreate() {
  if (!animator) animator = Get<engine::Animator>();
}

void AnimatorCtr::OnEnable() {
  animator->SetEnabled(false);
  CallLater(engine::Bind<&AnimatorCtr::Execute>(this), delay);
}

void AnimatorCtr::OnDisable() {
  if (animator) animator->SetEnabled(false);
  CancelCalls();
}

void AnimatorCtr::Execute() {
  m_localScale = GetObject()->GetLocalScale();
  m_localEulerAngles = GetObject()->GetLocalAngles();
  animator->SetEnabled(true);
  CallLater(engine::Bind<&AnimatorCtr::StopExe>(this), duration);
}

void AnimatorCtr::StopExe() {
  animator->SetEnabled(false);
  if (resetScaleWhenStop) GetObject()->SetLocalScale(m_localScale);
  if (resetRotationWhenStop) GetObject()->SetLocalAngles(m_localEulerAngles);
  CallLater(engine::Bind<&AnimatorCtr::Execute>(this), interval);
}

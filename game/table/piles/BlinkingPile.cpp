#include "game/table/piles/BlinkingPile.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"

namespace CardGame {

void BlinkingPile::DoBlinkAnimation(float duration, engine::Callback<> finishedCallback) {
  CancelAnimation();
  m_blinked = std::move(finishedCallback);
  m_imagePileLight->GetObject()->SetActive(true);
  m_imagePileLight->SetAlpha(0);
  const auto sequence = engine::Sequence::Make();
  for (const float alpha : {1.0f, 0.3f, 1.0f, 0.3f, 1.0f, 0.0f}) {
    sequence->Append(engine::FadeTo(m_imagePileLight, alpha, duration / 6));
  }
  sequence->OnComplete(engine::Bind<&BlinkingPile::OnBlinked>(this));
  m_animationSeq = sequence;
}

void BlinkingPile::OnBlinked() {
  const auto blinked = std::exchange(m_blinked, nullptr);
  CancelAnimation();
  blinked();
}

void BlinkingPile::CancelAnimation() {
  m_imagePileLight->GetObject()->SetActive(false);
  if (m_animationSeq) m_animationSeq->Kill();
  m_animationSeq = nullptr;
  m_blinked = nullptr;
}

}  // namespace CardGame

#include "game/spare/animations/CardFadePlayer.h"

#include "engine/motion/Tween.h"
#include "game/table/CardUI.h"

namespace Ani3D {

void CardFadePlayer::PlayFadeAni(CardFadeAni kind) {
  for (int i = 0; i < m_piles * m_cards; ++i) {
    const auto& card = m_renderCards[static_cast<std::size_t>(i)];
    const auto pairs = static_cast<float>((m_cards - 1 - i % m_cards) / 2);
    const auto piles = static_cast<float>(m_piles - 1 - i / m_cards);
    if (kind == CardFadeAni::Upwards) Rise(card, pairs * 0.08f + piles * 0.56f);
    if (kind == CardFadeAni::UFOFade) Vanish(card, pairs * 0.025f + piles * 0.167f);
  }
}

void CardFadePlayer::Rise(const engine::Ref<CardGame::CardUI>& card, float delay) {
  const auto object = card->GetObject();
  const auto rise = engine::MoveToAnchoredY(object, object->GetAnchoredPosition().y + 520, 0.16f);
  rise->SetDelay(delay)->OnComplete(engine::Bind(card, [object] { object->SetActive(false); }));
  m_tweens.push_back(rise);
}

void CardFadePlayer::Vanish(const engine::Ref<CardGame::CardUI>& card, float delay) {
  const auto object = card->GetObject();
  const auto sequence = engine::Sequence::Make();
  sequence->Insert(delay, engine::MoveTo(object, m_endPos, 0.267f));
  sequence->Insert(delay, engine::ScaleTo(object, {0.45f, 0.5f, 1}, 0.133f));
  sequence->InsertCallback(delay + 0.133f, engine::Bind(card, [card] { card->SetFaceUp(true); }));
  sequence->Insert(delay + 0.133f, engine::ScaleTo(object, {0, 0, 1}, 0.083f));
  sequence->Insert(delay, engine::RotateToAngles(object, {0, 80, 0}, 0.117f));
  sequence->Insert(delay + 0.117f, engine::RotateToAngles(object, {0, 105, 0}, 0.0167f));
  sequence->Insert(delay + 0.1337f, engine::RotateToAngles(object, {0, 180, 0}, 0.1f));
  m_tweens.push_back(sequence);
}

void CardFadePlayer::StopAni() {
  for (const auto& tween : m_tweens) {
    if (tween) tween->Kill();
  }
  m_tweens.clear();
}

}  // namespace Ani3D

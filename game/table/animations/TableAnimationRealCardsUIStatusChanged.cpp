#include "game/table/animations/TableAnimationRealCardsUIStatusChanged.h"

#include "game/cards/DataMgr.h"
#include "game/table/TableCanvas.h"

namespace CardGame {

static constexpr float kFrame = 1.0f / 60;

static float GetSpeedFactor() {
  switch (DataMgr::S()->settings.animationSpeed) {
    case Setting::AnimationSpeed::Slow:
      return 1.4f;
    case Setting::AnimationSpeed::Fast:
      return 0.7f;
    case Setting::AnimationSpeed::Normal:
      break;
  }
  return 1;
}

void TableAnimationRealCardsUIStatusChanged::Start() {
  TableCanvas& table = GetTable();
  if (!table.HasCards()) return Finish();
  // Nobody would see where they came from, and they stand where they rest already.
  if (m_animationDuration < kFrame) return Finish();
  // All of them first: the report of the last one may start the next animation.
  m_cardUIs = table.GatherCardUIs();
  if (m_cardUIs.empty()) return Finish();
  const float duration = m_animationDuration * GetSpeedFactor();
  const auto finished = engine::Bind<&TableAnimationRealCardsUIStatusChanged::OnCardFinished>(this);
  for (const auto& card : m_cardUIs) {
    const auto number = static_cast<std::size_t>(table.GetNumber(*card->cardInfo));
    if (number < m_uiStatusFrom.size()) {
      card->DoChangeUIStatusAnimation(m_uiStatusFrom[number], table.GetTransContainer(), duration, finished, 0);
    } else {
      OnCardFinished(*card);
    }
  }
}

void TableAnimationRealCardsUIStatusChanged::OnCardFinished(CardUI&) {
  if (++m_cardFinishedCount == m_cardUIs.size()) Finish();
}

void TableAnimationRealCardsUIStatusChanged::Stop() {
  for (const auto& card : m_cardUIs) card->CancelAnimation(true);
}

}  // namespace CardGame

#include "game/table/hints/TableAnimationHint.h"

#include "game/framework/timers/Timer.h"
#include "game/table/TableCanvas.h"

namespace CardGame {

static constexpr float kFadeDuration = 0.2f;

void TableAnimationHint::FadeTable(float lightDelay) {
  if (m_tableFadeIn) GetTable().SwitchLight(false, kFadeDuration);
  if (!m_tableFadeOut) return;
  m_lightTimerId = Nubra::Timer::S()->Post2Scale(engine::Bind<&TableAnimationHint::TurnOnLight>(this), lightDelay);
}

void TableAnimationHint::TurnOnLight(int) { GetTable().SwitchLight(true, kFadeDuration); }

void TableAnimationHint::Stop() {
  Nubra::Timer::S()->Cancel(m_lightTimerId);
  GetTable().SwitchLight(true, kFadeDuration);
}

}  // namespace CardGame

#include "game/table/hints/TableAnimationHint.h"

#include "game/framework/Timer.h"
#include "game/table/SpiderTableCanvas.h"

namespace CardGame::Spider {

static constexpr float kFadeDuration = 0.2f;

TableAnimationHint::~TableAnimationHint() { CancelTimer(); }

void TableAnimationHint::FadeTable(float lightDelay) {
  if (m_tableFadeIn) GetTable().SwitchLight(false, kFadeDuration);
  if (!m_tableFadeOut) return;
  m_lightTimerId = Nubra::Timer::S()->Post2Scale(engine::Bind<&TableAnimationHint::TurnOnLight>(this), lightDelay);
}

void TableAnimationHint::TurnOnLight(int) {
  m_lightTimerId = -1;
  GetTable().SwitchLight(true, kFadeDuration);
}

void TableAnimationHint::Stop() {
  CancelTimer();
  GetTable().SwitchLight(true, 0);
}

void TableAnimationHint::CancelTimer() {
  if (m_lightTimerId != -1) Nubra::Timer::S()->Cancel(std::exchange(m_lightTimerId, -1));
}

}  // namespace CardGame::Spider

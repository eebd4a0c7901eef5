#include "game/spare/animations/TableAnimationAnimFile.h"

#include "game/framework/timers/Timer.h"
#include "game/table/TableCanvas.h"

namespace CardGame {

void TableAnimationAnimFile::Start() {
  const auto animator = GetTable().Get<engine::Animator>();
  animator->SetEnabled(true);
  animator->Replace("SolitaireDefault", m_animationClip);
  animator->Play("SolitaireStart");
  m_timerId = Nubra::Timer::S()->Post2Scale(engine::Bind<&TableAnimationAnimFile::OnClipEnd>(this),
                                            engine::GetLength(*m_animationClip));
}

void TableAnimationAnimFile::OnClipEnd(int) {
  Stop();
  Finish();
}

void TableAnimationAnimFile::Stop() {
  Nubra::Timer::S()->Cancel(m_timerId);
  GetTable().Get<engine::Animator>()->SetEnabled(false);
}

}  // namespace CardGame

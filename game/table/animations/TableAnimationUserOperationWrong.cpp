#include "game/table/animations/TableAnimationUserOperationWrong.h"

#include "game/table/TableCanvas.h"

namespace CardGame {

void TableAnimationUserOperationWrong::Start() {
  m_animatedCards = GetTable().GetRun(m_cardUI);
  // All shake together; the first one speaks for them.
  engine::Callback<> finished = engine::Bind<&TableAnimationUserOperationWrong::OnShaken>(this);
  for (const auto& card : m_animatedCards) {
    card->DoShakeAnimation(m_animationDuration, std::exchange(finished, nullptr));
  }
}

void TableAnimationUserOperationWrong::OnShaken() {
  Stop();
  Finish();
}

void TableAnimationUserOperationWrong::Stop() {
  for (const auto& card : m_animatedCards) {
    card->CancelAnimation(true);
    if (card != m_cardUI) card->RevertToRealStatus();
  }
}

}  // namespace CardGame

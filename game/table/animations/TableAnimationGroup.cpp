#include "game/table/animations/TableAnimationGroup.h"

namespace CardGame {

void TableAnimationGroup::PlayNext() {
  if (m_nextAnimation == m_tableAnimations.size()) return Finish();
  const auto next = m_tableAnimations[m_nextAnimation++];
  next->DoAnimation(GetTable(), engine::Bind<&TableAnimationGroup::PlayNext>(this));
}

void TableAnimationGroup::Stop() {
  if (m_nextAnimation > 0) m_tableAnimations[m_nextAnimation - 1]->Cancel();
}

}  // namespace CardGame

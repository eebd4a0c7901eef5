#include "game/klondike/round/SavedRound.h"

#include "game/cards/deals/Deal.h"
#include "game/cards/round/RecordCheck.h"

namespace CardGame::Solitaire {

void SavedRound::Check() const {
  CheckNumbers(*this);
  CheckSaved("m_gameMode", !engine::NameOf(m_gameMode).empty());
  CheckSaved("m_status", !engine::NameOf(m_status).empty());
  CheckSaved("m_defaultDatas", IsDeal(m_defaultDatas));
}

}  // namespace CardGame::Solitaire

#include "game/table/animations/TableAnimationUserOperationWrong.h"

#include <algorithm>

#include "game/shell/sounds/SFXMgr.h"
#include "game/table/SpiderTableCanvas.h"
#include "game/table/piles/PileUI.h"

namespace CardGame::Spider {

void TableAnimationUserOperationWrong::Start() {
  SFXMgr::S()->Game(GameSound::Error);
  m_animatedCards = {m_cardUI};
  const Pile& pile = *m_cardUI->cardInfo->pile;
  if (SpiderRegion::TypeOf(pile) == SpiderRegion::Type::Tableau) {
    const auto& cards = GetTable().GetPileUI(SpiderRegion::Type::Tableau, pile.index)->GetCardUIs();
    const auto tapped = std::ranges::find(cards, m_cardUI);
    if (tapped != cards.end()) m_animatedCards.insert(m_animatedCards.end(), tapped + 1, cards.end());
  }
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

}  // namespace CardGame::Spider

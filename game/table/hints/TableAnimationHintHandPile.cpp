#include "game/table/hints/TableAnimationHintHandPile.h"

#include "game/cards/round/Round.h"
#include "game/table/SpiderTableCanvas.h"
#include "game/table/piles/BlinkingPile.h"

namespace CardGame::Spider {

static constexpr float kLightDelay = 0.21f;  // before the end

void TableAnimationHintHandPile::Start() {
  SpiderTableCanvas& table = GetTable();
  const auto round = table.GetGameRound();
  if (round && round->GetStatus() == RoundStatus::Playing) {
    for (const Pile& pile : round->GetTable()->hand.piles) {
      if (pile.IsEmpty()) continue;
      m_pile = engine::Cast<BlinkingPile>(table.GetPileUI(SpiderRegion::Type::Hand, pile.index));
      break;
    }
  }
  if (!m_pile) return Finish();
  m_pile->DoBlinkAnimation(m_animationDuration, engine::Bind<&TableAnimationHintHandPile::Finish>(this));
  FadeTable(m_animationDuration - kLightDelay);
}

void TableAnimationHintHandPile::Stop() {
  m_pile->CancelAnimation();
  TableAnimationHint::Stop();
}

}  // namespace CardGame::Spider

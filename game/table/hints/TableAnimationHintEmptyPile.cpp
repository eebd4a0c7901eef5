#include "game/table/hints/TableAnimationHintEmptyPile.h"

#include "game/cards/round/Round.h"
#include "game/table/SpiderTableCanvas.h"
#include "game/table/piles/BlinkingPile.h"

namespace CardGame::Spider {

static constexpr float kLightDelay = 0.21f;  // before the end

void TableAnimationHintEmptyPile::Start() {
  auto& table = GetTable<SpiderTableCanvas>();
  if (const auto round = table.GetGameRound()) {
    for (const Pile* pile : round->GetTable()->GetEmptyPiles()) {
      m_piles.push_back(engine::Cast<BlinkingPile>(table.GetPileUI(SpiderRegion::Type::Tableau, pile->index)));
    }
  }
  if (m_piles.empty()) return Finish();
  // They blink together; the first one speaks for them.
  engine::Callback<> finished = engine::Bind<&TableAnimationHintEmptyPile::Finish>(this);
  for (const auto& pile : m_piles) pile->DoBlinkAnimation(m_animationDuration, std::exchange(finished, nullptr));
  FadeTable(m_animationDuration - kLightDelay);
}

void TableAnimationHintEmptyPile::Stop() {
  for (const auto& pile : m_piles) pile->CancelAnimation();
  TableAnimationHint::Stop();
}

}  // namespace CardGame::Spider

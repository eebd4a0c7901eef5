#include "game/table/animations/TableAnimationDeal.h"

#include "game/cards/model/Card.h"
#include "game/table/TableCanvas.h"

namespace CardGame {

void TableAnimationDeal::Start() {
  m_cardUIs = TakeCards();
  if (m_cardUIs.empty()) return Finish();
  const TableCanvas& table = GetTable();
  float delay = 0;
  for (const auto& card : m_cardUIs) {
    delay += m_animationDelay;
    card->DoChangeUIStatusAnimation(m_uiStatusFrom[static_cast<std::size_t>(table.GetNumber(*card->cardInfo))],
                                    table.GetTransContainer(), m_animationDuration,
                                    engine::Bind<&TableAnimationDeal::OnCardLanded>(this), delay);
  }
}

void TableAnimationDeal::OnCardLanded(CardUI& card) {
  if (card.cardInfo->faceUp) {
    card.TurnOver(m_animationDuration, engine::Bind<&TableAnimationDeal::OnCardEnded>(this));
  } else {
    OnCardEnded(card);
  }
}

void TableAnimationDeal::OnCardEnded(CardUI&) {
  if (++m_endedCount == m_cardUIs.size()) Finish();
}

void TableAnimationDeal::Stop() {
  for (const auto& card : m_cardUIs) card->CancelAnimation(true);
}

}  // namespace CardGame

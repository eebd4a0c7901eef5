#pragma once
#include "game/table/CardUI.h"
#include "game/table/animations/TableAnimation.h"

namespace CardGame::Spider {

// A deal from the stock: a card flies to each pile and turns over there, while the others make room.
class TableAnimationHand : public TableAnimation {
 public:
  TableAnimationHand(AnimationTag aTag, CardUIs cardUIs, CardUIStatuses uiStatusFrom)
      : TableAnimation(aTag), m_cardUIs(std::move(cardUIs)), m_uiStatusFrom(std::move(uiStatusFrom)) {}

 protected:
  void Start() override;
  // The cards that make room go on to their places.
  void Stop() override;

 private:
  void OnCardLanded(CardUI& card);
  void OnCardTurned(CardUI& card);

  CardUIs m_cardUIs;  // the dealt ones
  CardUIStatuses m_uiStatusFrom;
  std::size_t m_turnedCount = 0;
};

}  // namespace CardGame::Spider

#pragma once
#include "game/table/CardUI.h"
#include "game/table/animations/TableAnimation.h"

namespace CardGame::Spider {

// The run that the magic wand takes lifts off the table into a column.
class TableAnimationMagic : public TableAnimation {
 public:
  // The collection that follows holds the same list. This reverses it, and the collection turns it back.
  TableAnimationMagic(AnimationTag aTag, std::shared_ptr<CardUIs> cardUIs)
      : TableAnimation(aTag), m_cardUIs(std::move(cardUIs)) {}

 protected:
  void Start() override;
  void Stop() override;

 private:
  void OnCardArrived(CardUI& card);

  const std::shared_ptr<CardUIs> m_cardUIs;
  std::size_t m_arrivedCount = 0;
};

}  // namespace CardGame::Spider

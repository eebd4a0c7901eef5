#pragma once
#include "game/table/animations/TableAnimationDeal.h"

namespace CardGame::Spider {

// A card to each column in turn, and then the stock.
class TableAnimationDealCards : public TableAnimationDeal {
 public:
  using TableAnimationDeal::TableAnimationDeal;

 protected:
  CardUIs TakeCards() override;
  void Stop() override;

 private:
  CardUIs m_hiddenCards;
};

}  // namespace CardGame::Spider

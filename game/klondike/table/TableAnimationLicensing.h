#pragma once
#include "game/table/animations/TableAnimationDeal.h"

namespace CardGame::Solitaire {

// Column after column. The stock stays where it is.
class TableAnimationLicensing : public TableAnimationDeal {
 public:
  using TableAnimationDeal::TableAnimationDeal;

 protected:
  CardUIs TakeCards() override;
};

}  // namespace CardGame::Solitaire

#pragma once
#include "game/table/piles/ColumnPile.h"

namespace CardGame::Spider {

class SpiderTableauPile : public ColumnPile {
 public:
  // Between open cards where there is room, for the card size in use.
  static float GetDefaultInterval();
  // A tap on a buried card folds its pile, or unfolds it. A folded one shows its buried cards at their narrowest. The
  // layout unfolds it when that gains nothing.
  void SetFolded(bool folded) { m_forceRelayout = folded; }
  bool IsFolded() const { return m_forceRelayout; }

 protected:
  void PlaceCards() override;

 private:
  bool m_forceRelayout = false;  // is folded
};

}  // namespace CardGame::Spider

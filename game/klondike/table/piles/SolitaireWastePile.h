#pragma once
#include "game/table/piles/PileUI.h"

namespace CardGame::Solitaire {

// The drawn cards. The three on top can be read.
class SolitaireWastePile : public PileUI {
 public:
  void Relayout() override;

 private:
  static constexpr float kCardInterval = 54;
};

}  // namespace CardGame::Solitaire

#include "game/klondike/table/TableAnimationLicensing.h"

#include "game/klondike/table/SolitaireTableCanvas.h"
#include "game/table/piles/PileUI.h"

namespace CardGame::Solitaire {

CardUIs TableAnimationLicensing::TakeCards() {
  CardUIs cards = GetTable().GatherCardUIs();
  const auto& stock = GetTable<SolitaireTableCanvas>().GetPileUI(SolitaireRegion::Type::Hand, 0)->GetCardUIs();
  cards.erase(cards.begin(), cards.begin() + std::ssize(stock));  // it is the first that is gathered
  return cards;
}

}  // namespace CardGame::Solitaire

#pragma once
#include "game/ads/offers/OfferButton.h"
#include "game/ads/purchases/NoAdsListener.h"

namespace UI_B {

// Leads to the game of five cards, a few times a day.
class ButtonFlipCard : public OfferButton {
 public:
  ButtonFlipCard();

 protected:
  void OnStart() override;
  void OnAdFillChanged(AdType adType) override;

 private:
  void OnClickButton();
  void Active();
  void TryToShow();
  void Freeze();

  bool m_isActive = false;
  NoAdsListener m_noAds;
  METHODS(OnClickButton)
};

}  // namespace UI_B

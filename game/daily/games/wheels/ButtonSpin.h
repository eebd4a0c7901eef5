#pragma once
#include "game/ads/offers/OfferButton.h"

namespace UI_B {

// Leads to the lucky wheels, as long as a short break could follow.
class ButtonSpin : public OfferButton {
 public:
  ButtonSpin();

 protected:
  void OnEnable() override;
  void OnStart() override;
  void OnAdFillChanged(AdType adType) override;
  void Appear() override;
  void Disappear() override;

 private:
  void OnClickButton();
  void Reactive();
  void ShowSpinButton();
  void Freeze();
  bool HasVideo() const;
  bool IsAvailable() const;
  // How often it could have appeared since it last did, and how often it has to.
  int& CountTimes() const;
  int GetAppearInterval() const;

  bool m_isActive = false;  // comes and goes with the adverts
  METHODS(OnClickButton)
};

}  // namespace UI_B

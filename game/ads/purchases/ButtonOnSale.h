#pragma once
#include "engine/scene/Component.h"
#include "game/ads/purchases/NoAdsListener.h"

namespace UI_B {

// Leads to what buys adverts off, for whoever has won a few deals.
class ButtonOnSale : public engine::Component {
 protected:
  void OnStart() override;

 private:
  void Refresh();
  void OnClickButton();

  NoAdsListener m_noAds;
  METHODS(OnClickButton)
};

}  // namespace UI_B

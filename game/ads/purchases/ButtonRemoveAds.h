#pragma once
#include "engine/scene/Component.h"
#include "game/ads/purchases/NoAdsListener.h"

namespace UI_B {

// Leads to what buys adverts off, where one may just have been seen. Whoever has it shows it when IsOffered.
class ButtonRemoveAds : public engine::Component {
 public:
  static bool IsOffered();

 protected:
  void OnStart() override { m_noAds.Listen(engine::Bind<&ButtonRemoveAds::OnBought>(this)); }

 private:
  void OnBought();
  void OnClickButton();

  NoAdsListener m_noAds;
  METHODS(OnClickButton)
};

}  // namespace UI_B

#pragma once
#include "game/ads/purchases/NoAdsListener.h"
#include "game/ui/BaseDialog.h"

namespace UI_B {

// Buys adverts off, with coins on top.
class IAPBundleDialog : public BaseDialog {
 public:
  static void Show();

 protected:
  void OnStart() override { m_noAds.Listen(engine::Bind<&IAPBundleDialog::Leave>(this)); }

 private:
  NoAdsListener m_noAds;
};

}  // namespace UI_B

#pragma once
#include "engine/scene/Component.h"
#include "game/ads/purchases/NoAdsListener.h"

namespace engine {
class Text;
}

namespace UI_B {

// Something to buy, as it stands in a dialog: what it brings, what it costs, and its button.
class IAPOffer : public engine::Component {
 protected:
  void OnStart() override;

 private:
  IAPData GetData() const;
  void LayoutButtons();
  void Buy();

  int m_product = 0;                        // its place among IAPMgr::GetAllIapDatas
  engine::Ref<engine::Text> m_coinNumText;  // there may be none
  engine::Ref<engine::Text> m_priceText;
  engine::Ref<engine::Object> m_priceButton;
  engine::Ref<engine::Object> m_goSoldOut;  // takes the button's place once adverts are bought off; there may be none
  NoAdsListener m_noAds;
  FIELDS(m_product, m_coinNumText, m_priceText, m_priceButton, m_goSoldOut)
  METHODS(Buy)
};

}  // namespace UI_B

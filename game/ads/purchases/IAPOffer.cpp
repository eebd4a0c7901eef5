#include "game/ads/purchases/IAPOffer.h"

#include "engine/scene/Register.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"
#include "game/ads/purchases/IAPMgr.h"
#include "game/native/KQJni.h"
#include "game/ui/sounds/SFXMgr.h"

namespace UI_B {

COMPONENT(IAPOffer)

IAPData IAPOffer::GetData() const { return IAPMgr::GetAllIapDatas().at(static_cast<std::size_t>(m_product)); }

void IAPOffer::OnStart() {
  const IAPData data = GetData();
  m_priceText->SetText(IAPMgr::S()->GetIAPPriceOfProductId(data.iapId(), engine::Format("${0}", data.price)));
  if (m_coinNumText) m_coinNumText->SetText("+" + std::to_string(data.coinNum));
  m_noAds.Listen(engine::Bind<&IAPOffer::LayoutButtons>(this));
  LayoutButtons();
}

void IAPOffer::LayoutButtons() {
  if (!m_goSoldOut) return;
  m_goSoldOut->SetActive(KQJni::IsIAPNoAD());
  m_priceButton->SetActive(!KQJni::IsIAPNoAD());
}

void IAPOffer::Buy() {
  SFXMgr::S()->Basic(BasicSound::Tap);
  IAPMgr::S()->StartPurchase(GetData());
}

}  // namespace UI_B

#include "game/ads/purchases/NoAdsListener.h"

#include "game/ads/purchases/IAPMgr.h"

NoAdsListener::~NoAdsListener() {
  if (m_listens) IAPMgr::S()->eventPurchaseSuccessed.Remove(engine::Bind<&NoAdsListener::OnIapPurchaseSuccessed>(this));
}

void NoAdsListener::Listen(engine::Callback<> bought) {
  m_listens = true;
  m_bought = std::move(bought);
  IAPMgr::S()->eventPurchaseSuccessed.Add(engine::Bind<&NoAdsListener::OnIapPurchaseSuccessed>(this));
}

void NoAdsListener::OnIapPurchaseSuccessed(const IAPData& iapData) {
  if (iapData.isNoAD) m_bought();
}

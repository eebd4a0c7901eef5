#pragma once
#include "engine/core/Callback.h"
#include "game/defines/IAPData.h"

// Tells the component that has it when adverts have been bought off.
class NoAdsListener : public engine::Target {
 public:
  ~NoAdsListener() override;
  void Listen(engine::Callback<> bought);

 private:
  void OnIapPurchaseSuccessed(const IAPData& iapData);

  engine::Callback<> m_bought;
  bool m_listens = false;
};

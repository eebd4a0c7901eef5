#include "game/ads/purchases/ButtonOnSale.h"

#include "engine/scene/Object.h"
#include "engine/scene/Register.h"
#include "game/ads/purchases/IAPBundleDialog.h"
#include "game/ads/purchases/IAPMgr.h"
#include "game/data/DataMgr.h"
#include "game/data/records/Player.h"

namespace UI_B {

COMPONENT(ButtonOnSale)

void ButtonOnSale::OnStart() {
  m_noAds.Listen(engine::Bind<&ButtonOnSale::Refresh>(this));
  Refresh();
}

void ButtonOnSale::Refresh() {
  GetObject()->SetActive(IAPMgr::IsNoADOnSale() && DataMgr::S()->player->totalWinCount > 3);
}

void ButtonOnSale::OnClickButton() { IAPBundleDialog::Show(); }

}  // namespace UI_B

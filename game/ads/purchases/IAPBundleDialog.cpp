#include "game/ads/purchases/IAPBundleDialog.h"

#include "engine/scene/Register.h"
#include "game/defines/UIDialogName.h"

namespace UI_B {

COMPONENT(IAPBundleDialog)

void IAPBundleDialog::Show() { Open<IAPBundleDialog>(UIDialogName::IAPBundleDialog); }

}  // namespace UI_B

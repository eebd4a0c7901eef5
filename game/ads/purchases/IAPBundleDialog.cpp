#include "game/ads/purchases/IAPBundleDialog.h"

#include "engine/scene/Register.h"

namespace UI_B {

COMPONENT(IAPBundleDialog)

}  // namespace UI_B

#pragma once
#include "engine/ui/controls/Toggle.h"

// A toggle that tells nobody any more once it was switched off, for screens that are filled anew each time.
class UIFixedToggle : public engine::Toggle {
 protected:
  void OnDisable() override;
};

#pragma once
#include "engine/scene/Component.h"

// Beside a scroll view, brings it back at once when it is pulled beyond its ends.
class ScrollRectProtect : public engine::Component {
 protected:
  void OnFrame() override;
};

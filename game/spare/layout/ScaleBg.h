#pragma once
#include "engine/scene/Component.h"

// A background that keeps its shape and covers the whole canvas.
class ScaleBg : public engine::Component {
 protected:
  void OnStart() override;
};

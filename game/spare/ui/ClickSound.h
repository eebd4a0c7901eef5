#pragma once
#include "engine/scene/Component.h"

// Lets its button sound when it is tapped.
class ClickSound : public engine::Component {
 protected:
  void OnCreate() override;
};

#pragma once
#include "engine/scene/Component.h"

namespace engine {

// What lies below its object is seen and touched only inside the object's rectangle.
class Mask : public Component {
 protected:
  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine

#pragma once
#include "engine/core/Ref.h"

namespace engine {
class Object;
}

namespace Ani3D {

// A card view as those see it who draw it onto a 3D model.
class I3DAniRenderCard {
 public:
  virtual ~I3DAniRenderCard() = default;
  virtual engine::Ref<engine::Object> GetCardObj() = 0;
  // Takes the art of the themes in use.
  virtual void ReloadRenderTheme() = 0;
  virtual void ChangeCardFaceUp(bool isFaceUp) = 0;
};

}  // namespace Ani3D

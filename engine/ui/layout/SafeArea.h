#pragma once
#include "engine/core/Shapes.h"
#include "engine/scene/Component.h"

namespace engine {

// Keeps its object inside the part of the screen that nothing covers.
class SafeArea : public Component {
 public:
  // In canvas units of the game's screen, from the lower left; a desktop window is safe all over.
  static Rect Get();
  static void Set(const Rect& area);

 protected:
  void OnEnable() override;
};

}  // namespace engine

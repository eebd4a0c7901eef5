#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

// Shows that a text on one line can be tapped like a link.
class UIUnderLine : public engine::Component {
 public:
  // Again after its words have changed.
  static void CreateLink(const engine::Ref<engine::Text>& text);

 protected:
  void OnStart() override;
};

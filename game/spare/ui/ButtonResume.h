#pragma once
#include "engine/scene/Component.h"

namespace UI_B {

// Hidden, since the game goes on by itself with the deal that was left.
class ButtonResume : public engine::Component {
 protected:
  void OnStart() override { GetObject()->SetActive(false); }
};

}  // namespace UI_B

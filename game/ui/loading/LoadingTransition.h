#pragma once
#include <string>

#include "engine/scene/Component.h"

namespace UI_B {

// Covers the screen while one scene takes another's place.
class LoadingTransition : public engine::Component {
 public:
  // Nothing while it is at it already.
  static void LoadSceneAsync(const std::string& newScene);

 private:
  engine::Routine Load(std::string newScene);
};

}  // namespace UI_B

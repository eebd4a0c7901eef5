#pragma once
#include "engine/scene/Component.h"

namespace UI_B {

// Says that nothing of a kind is missing any more.
class AllToast : public engine::Component {
 public:
  static constexpr float kSeconds = 2.163f;  // until it is gone

  void Rise();

 private:
  void Vanish();
};

}  // namespace UI_B

#pragma once
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Animator;
}

// Plays one state of its object's animator once, and then another for ever.
class SkeletalStar2Loop : public engine::Component {
 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  std::string startAnimName;
  std::string loopAnimName;
  engine::Ref<engine::Animator> m_animator;  // until the loop has begun
  FIELDS(startAnimName, loopAnimName)
};

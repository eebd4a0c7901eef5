#pragma once
#include "engine/core/Clock.h"

namespace Nubra {

// Tells in which frames it is time again for what needs a look once a second: the first one, and then each by which a
// second of game time has passed.
class EverySecond {
 public:
  // Once a frame.
  bool Tick() {
    m_passed += engine::Clock::DeltaTime();
    if (m_passed < 1) return false;
    m_passed = 0;
    return true;
  }

 private:
  float m_passed = 1;
};

}  // namespace Nubra

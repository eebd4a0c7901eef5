#pragma once
#include <unistd.h>

#include "engine/scene/World.h"

// Steps the frames until what is made beside them has come. Only a fault lets it give up, not a slow machine.
template <class Condition>
bool StepUntil(Condition condition) {
  for (int i = 0; i < 10000 && !condition(); ++i) {
    engine::World::Step(0.001);
    usleep(1000);
  }
  return condition();
}

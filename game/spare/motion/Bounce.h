#pragma once

// One step between two bounds, along one axis; turns round at either.
inline void Bounce(float& place, float& velocity, float min, float max, float seconds) {
  if (velocity == 0) return;
  if (place >= max) {
    place = max;
    velocity = -velocity;
  } else if (place <= min) {
    place = min;
    velocity = -velocity;
  }
  place += velocity * seconds;
}

#include "game/data/RewardDay.h"

#include <cmath>

#include "engine/core/Clock.h"

bool RewardDay::Begins() {
  const int today = static_cast<int>(std::floor(engine::Calendar::LocalTime() / 86400));
  const int last = m_last;
  // Two dates back no journey leads: the clock had been wrong before, and nobody should wait for that date.
  if (today == last || today == last - 1) return false;
  m_last = today;
  return true;
}

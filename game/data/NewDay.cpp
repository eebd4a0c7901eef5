#include "game/data/NewDay.h"

#include "engine/core/Clock.h"
#include "game/data/Days.h"

bool NewDay::Begins() {
  const int today = Days::GetNumber(engine::Calendar::UnixTime());
  const int last = m_last;
  // Two dates back no journey leads: the clock had been wrong before, and nobody should wait for that date.
  if (today == last || today == last - 1) return false;
  m_last = today;
  return true;
}

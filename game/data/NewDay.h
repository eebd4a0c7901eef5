#pragma once
#include "game/framework/settings/Stored.h"

// For what can be had once a day. A date may come twice, after a journey or when the clock is put back by a day: then
// the day that has begun goes on. Further back, another one begins.
class NewDay {
 public:
  explicit NewDay(std::string key) : m_last(std::move(key)) {}
  // Whether another day has begun since it last said so.
  bool Begins();

 private:
  Stored<int> m_last;  // in days since 1970
};

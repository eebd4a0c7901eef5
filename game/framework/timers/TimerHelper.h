#pragma once
#include <vector>

#include "game/framework/timers/Timer.h"

namespace Nubra {

// Holds the timers of one purpose, to cancel them together. They end with it.
class TimerHelper {
 public:
  TimerHelper() = default;
  TimerHelper(const TimerHelper&) = delete;
  TimerHelper& operator=(const TimerHelper&) = delete;
  ~TimerHelper() { Clear(); }

  void Add(int id) { m_timeItemList.push_back(id); }
  void Clear() {
    for (; !m_timeItemList.empty(); m_timeItemList.pop_back()) Timer::S()->Cancel(m_timeItemList.back());
  }

 private:
  std::vector<int> m_timeItemList;
};

}  // namespace Nubra

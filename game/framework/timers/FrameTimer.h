#pragma once
#include "game/framework/timers/Timer.h"

namespace Nubra {

// A callback of every frame that ends with its owner.
class FrameTimer {
 public:
  FrameTimer() = default;
  FrameTimer(const FrameTimer&) = delete;
  FrameTimer& operator=(const FrameTimer&) = delete;
  ~FrameTimer() { Stop(); }

  void Start(Run<float> callback) {
    Stop();
    m_id = Timer::S()->Post2Update(std::move(callback));
  }
  void Stop() {
    if (m_id != -1) Timer::S()->Cancel(m_id);
    m_id = -1;
  }

 private:
  int m_id = -1;
};

}  // namespace Nubra

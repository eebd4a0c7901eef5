#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

// Fires when so many seconds have been given to it, once a step at most; what is left over counts for the next time.
class VoTimer {
 public:
  using OnTimeOut = engine::Callback<VoTimer&>;

  VoTimer(float interval, OnTimeOut timeout, bool repeated = true)
      : m_interval(interval), m_timeoutDelegate(std::move(timeout)), m_repeated(repeated) {}

  void Update(float dt);
  void Invalid();
  bool IsValid() const { return bool(m_timeoutDelegate); }

 private:
  float m_interval;
  float m_duration = 0;
  OnTimeOut m_timeoutDelegate;
  bool m_repeated;
};

// Gives game time to timers. A scene that wants some of its own has one; everybody else takes Nubra::Timer.
class VoTimerMgr : public engine::Component {
 public:
  static inline engine::Ref<VoTimerMgr> Current;

  void AddTimer(std::shared_ptr<VoTimer> timer) { m_timers.push_back(std::move(timer)); }
  void RemoveTimer(const std::shared_ptr<VoTimer>& timer);

 protected:
  void OnCreate() override { Current = this; }
  void OnFrame() override;

 private:
  std::vector<std::shared_ptr<VoTimer>> m_timers;
};

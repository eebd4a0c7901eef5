#pragma once
#include "game/framework/singletons/TSingleton.h"
#include "game/framework/timers/BinaryHeap.h"
#include "game/framework/timers/TimeItem.h"

namespace engine {
struct DateTime;
}

namespace Nubra {

// Calls back later, again and again, or every frame. Each posting gives a number by which it can be cancelled; numbers
// start at 1 and are never used twice, so callers keep -1 while they hold no timer.
//
// TimerDriver runs it once a frame; without scenes, whoever steps the clock calls UpdateMgr.
class Timer : public TSingleton<Timer> {
 public:
  // Every frame, with the seconds of game time that it took. One that is posted during an update is called in it.
  int Post2Update(Run<float> callback);
  // After some seconds of game time, which stands still while the time scale is 0. Fires at most once a frame, with 1,
  // 2, 3 …; a repeat below 0 goes on until it is cancelled.
  int Post2Scale(Run<int> callback, float delay, int repeat = 1);
  // After some seconds of real time, or when the clock on the wall shows a date.
  int Post2Really(Run<int> callback, float delay, int repeat = 1);
  int Post2Really(Run<int> callback, const engine::DateTime& toTime);
  // False when it has ended.
  bool Cancel(int id);

  // Due real-time timers, then those of game time, then the callbacks of every frame.
  void UpdateMgr(float deltaTime);

  double GetCurrentScaleTime() const { return m_currentScaleTime; }
  double GetCurrentUnScaleTime() const { return m_currentUnScaleTime; }

  void StartMgr();
  // Ends all timers without a call.
  void ResetMgr();
  void OnSingletonInit() override { StartMgr(); }

 private:
  using Heap = BinaryHeap<std::shared_ptr<TimeItem>>;

  int Post(Heap& heap, double now, std::shared_ptr<TimeItem> item);
  void UpdateHeap(Heap& heap, double now);

  Heap m_unScaleTimeHeap;
  Heap m_scaleTimeHeap;
  std::vector<std::shared_ptr<TimeItem>> m_updateTimeList;
  // As of the last update.
  double m_currentUnScaleTime = -1;
  double m_currentScaleTime = -1;
};

}  // namespace Nubra

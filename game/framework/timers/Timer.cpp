#include "game/framework/timers/Timer.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Guard.h"
#include "game/framework/Utils.h"
#include "game/framework/logs/Log.h"

namespace Nubra {

int Timer::Post(Heap& heap, double now, std::shared_ptr<TimeItem> item) {
  const int id = item->GetId();
  item->sortScore = now + item->GetDelayTime();
  heap.Insert(std::move(item));
  return id;
}

int Timer::Post2Update(Run<float> callback) {
  m_updateTimeList.push_back(TimeItem::Allocate(std::move(callback)));
  return m_updateTimeList.back()->GetId();
}

int Timer::Post2Scale(Run<int> callback, float delay, int repeat) {
  return Post(m_scaleTimeHeap, m_currentScaleTime, TimeItem::Allocate(std::move(callback), delay, repeat));
}

int Timer::Post2Really(Run<int> callback, float delay, int repeat) {
  return Post(m_unScaleTimeHeap, m_currentUnScaleTime, TimeItem::Allocate(std::move(callback), delay, repeat));
}

int Timer::Post2Really(Run<int> callback, const engine::DateTime& toTime) {
  const double seconds = std::trunc(Utils::ConvertToLocalTimestamp(toTime) - engine::Calendar::LocalTime());
  if (seconds < 0) Log::w("Timer Set Pass Time...");
  return Post2Really(std::move(callback), static_cast<float>(std::max(seconds, 0.0)));
}

bool Timer::Cancel(int id) {
  TimeItem* item = TimeItem::GetTimeItemByID(id);
  if (item) item->Cancel();
  return item;
}

void Timer::UpdateMgr(float deltaTime) {
  StartMgr();
  UpdateHeap(m_unScaleTimeHeap, m_currentUnScaleTime);
  UpdateHeap(m_scaleTimeHeap, m_currentScaleTime);

  // By index: callbacks add to the list.
  for (std::size_t i = 0; i < m_updateTimeList.size();) {
    const auto item = m_updateTimeList[i];
    if (item->IsEnabled()) {
      engine::Guard("a callback of every frame", [&] { item->OnUpdate(deltaTime); });
      ++i;
    } else {
      m_updateTimeList.erase(m_updateTimeList.begin() + static_cast<std::ptrdiff_t>(i));
      TimeItem::Recycle2Cache(item);
    }
  }
}

void Timer::UpdateHeap(Heap& heap, double now) {
  while (heap.HasValue()) {
    auto item = heap.Top();
    if (item->IsEnabled() && item->sortScore >= now) return;
    heap.Pop();
    if (item->IsEnabled()) engine::Guard("a timer's callback", [&] { item->OnTimeTick(); });
    if (item->IsEnabled() && item->NeedRepeat()) {
      Post(heap, now, std::move(item));
    } else {
      TimeItem::Recycle2Cache(std::move(item));
    }
  }
}

void Timer::StartMgr() {
  m_currentUnScaleTime = engine::Clock::RealTime();
  m_currentScaleTime = engine::Clock::GameTime();
}

void Timer::ResetMgr() {
  for (Heap* heap : {&m_unScaleTimeHeap, &m_scaleTimeHeap}) {
    while (heap->HasValue()) TimeItem::Recycle2Cache(heap->Pop());
  }
  for (auto& item : std::exchange(m_updateTimeList, {})) TimeItem::Recycle2Cache(std::move(item));
}

}  // namespace Nubra

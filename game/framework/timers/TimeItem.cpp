#include "game/framework/timers/TimeItem.h"

namespace Nubra {

static int s_nextID = 0;

// Those in use. Numbers only grow, so what is added at the end keeps them in order.
static std::vector<std::pair<int, TimeItem*>> s_timeItemMap;

static auto FindPlace(int id) {
  return std::lower_bound(s_timeItemMap.begin(), s_timeItemMap.end(), id,
                          [](const auto& entry, int wanted) { return entry.first < wanted; });
}

std::shared_ptr<TimeItem> TimeItem::Allocate(Run<int> callback, float delayTime, int repeatCount) {
  auto item = ObjectPool<TimeItem>::S()->Allocate();
  item->m_callback = std::move(callback);
  item->m_delayTime = delayTime;
  item->m_repeatCount = repeatCount;
  item->Register();
  return item;
}

std::shared_ptr<TimeItem> TimeItem::Allocate(Run<float> updateCallback) {
  auto item = ObjectPool<TimeItem>::S()->Allocate();
  item->m_updateCallback = std::move(updateCallback);
  item->Register();
  return item;
}

TimeItem* TimeItem::GetTimeItemByID(int id) {
  const auto at = FindPlace(id);
  return at != s_timeItemMap.end() && at->first == id ? at->second : nullptr;
}

void TimeItem::Recycle2Cache(std::shared_ptr<TimeItem> item) { ObjectPool<TimeItem>::S()->Recycle(std::move(item)); }

void TimeItem::Cancel() {
  m_isEnable = false;
  m_callback = nullptr;
  m_updateCallback = nullptr;
}

void TimeItem::OnTimeTick() {
  // First counted, then called: what the callback throws must not make it fire for ever.
  if (m_repeatCount > 0) --m_repeatCount;
  m_callback(++m_callbackTick);
}

void TimeItem::OnCacheReset() {
  Cancel();
  m_isEnable = true;
  m_callbackTick = 0;
  heapIndex = 0;
  Unregister();
}

void TimeItem::Register() {
  m_id = ++s_nextID;
  s_timeItemMap.emplace_back(m_id, this);
}

void TimeItem::Unregister() {
  if (const auto at = FindPlace(m_id); at != s_timeItemMap.end() && at->first == m_id) s_timeItemMap.erase(at);
  m_id = -1;
}

}  // namespace Nubra

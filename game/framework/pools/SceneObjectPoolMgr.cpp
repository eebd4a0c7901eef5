#include "game/framework/pools/SceneObjectPoolMgr.h"

#include "engine/scene/Register.h"
#include "game/framework/logs/Log.h"

namespace Nubra {

COMPONENT(SceneObjectPoolMgr)

void SceneObjectPoolMgr::AddPool(const std::string& poolName, engine::TemplatePtr blueprint, int maxCount,
                                 int initCount) {
  const bool isNew =
      m_poolMap.try_emplace(poolName, poolName, GetObject(), std::move(blueprint), maxCount, initCount).second;
  if (!isNew) Log::w("Already Init SceneObjectPool:" + poolName);
}

void SceneObjectPoolMgr::RemovePool(std::string_view poolName) {
  if (const auto at = m_poolMap.find(poolName); at != m_poolMap.end()) m_poolMap.erase(at);
}

SceneObjectPool* SceneObjectPoolMgr::FindPool(std::string_view poolName, const char* failure) {
  const auto at = m_poolMap.find(poolName);
  if (at != m_poolMap.end()) return &at->second;
  Log::e(failure + std::string(poolName));
  return nullptr;
}

engine::Ref<engine::Object> SceneObjectPoolMgr::Allocate(std::string_view poolName) {
  SceneObjectPool* pool = FindPool(poolName, "Allocate Not Find Pool:");
  return pool ? pool->Allocate() : nullptr;
}

void SceneObjectPoolMgr::Recycle(const engine::Ref<engine::Object>& object) {
  if (!object) return;
  if (SceneObjectPool* pool = FindPool(object->GetName(), "Recycle Not Find Pool:")) pool->Recycle(object);
}

}  // namespace Nubra

#pragma once
#include <map>

#include "game/framework/TMonoSingleton.h"
#include "game/framework/pools/SceneObjectPool.h"

namespace Nubra {

// All pools of scene objects, by name.
class SceneObjectPoolMgr : public TMonoSingleton<SceneObjectPoolMgr> {
 public:
  static constexpr std::string_view kAbsolutePath = "[Tools]/PoolMgr";

  void AddPool(const std::string& poolName, engine::TemplatePtr blueprint, int maxCount, int initCount);
  void RemovePool(std::string_view poolName);
  void RemoveAllPool() { m_poolMap.clear(); }
  // None when there is no such pool.
  engine::Ref<engine::Object> Allocate(std::string_view poolName);
  // Into the pool that it came from.
  void Recycle(const engine::Ref<engine::Object>& object);

 private:
  SceneObjectPool* FindPool(std::string_view poolName, const char* failure);

  std::map<std::string, SceneObjectPool, std::less<>> m_poolMap;
};

}  // namespace Nubra

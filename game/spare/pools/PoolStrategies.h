#pragma once
#include "engine/scene/Object.h"
#include "game/framework/singletons/Singleton.h"

namespace Nubra {

// How a pool of scene objects hides those that wait.
class ISceneObjectPoolStrategy {
 public:
  virtual ~ISceneObjectPoolStrategy() = default;
  // Below it they wait.
  virtual void ProcessContainer(const engine::Ref<engine::Object>& container) = 0;
  // One is taken, or comes back.
  virtual void OnAllocate(const engine::Ref<engine::Object>&) {}
  virtual void OnRecycle(const engine::Ref<engine::Object>&) {}
};

// They sleep.
class DefaultPoolStrategy : public ISceneObjectPoolStrategy, public Singleton<DefaultPoolStrategy> {
 public:
  void ProcessContainer(const engine::Ref<engine::Object>& container) override;
};

// They stay awake and can't be seen: a costly element is back at once.
class UIPoolStrategy : public ISceneObjectPoolStrategy, public Singleton<UIPoolStrategy> {
 public:
  void ProcessContainer(const engine::Ref<engine::Object>& container) override;
};

}  // namespace Nubra

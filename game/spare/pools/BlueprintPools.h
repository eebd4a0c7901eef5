#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

// Objects that a scene makes from a template before anybody needs them. They wait asleep at its top, and end with the
// component.
class BlueprintPool : public engine::Component {
 public:
  // Still asleep. A new one when none waits.
  engine::Ref<engine::Object> TakeObject();
  void PutObject(const engine::Ref<engine::Object>& object);
  bool HasObject() const { return !m_pool.empty(); }

 protected:
  void OnCreate() override;
  void OnDestroy() override;

 private:
  int m_capacity = 0;  // how many are made at once
  engine::TemplatePtr m_blueprint;
  std::vector<engine::Ref<engine::Object>> m_pool;
  FIELDS(m_capacity, m_blueprint)
};

// The same for several templates, by their index. What is taken is awake.
class BlueprintPools : public engine::Component {
 public:
  engine::Ref<engine::Object> TakeObject(std::size_t index);
  void PutObject(const engine::Ref<engine::Object>& object, std::size_t index);
  bool HasObject(std::size_t index) const { return !m_pools.at(index).empty(); }

 protected:
  void OnCreate() override;
  void OnDestroy() override;

 private:
  std::vector<int> m_capacities;  // a number for each template
  std::vector<engine::TemplatePtr> m_blueprints;
  std::vector<std::vector<engine::Ref<engine::Object>>> m_pools;
  FIELDS(m_capacities, m_blueprints)
};

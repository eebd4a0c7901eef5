#pragma once
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/core/Callback.h"

namespace engine {

class Component;
class FieldCopier;
class FieldSetter;

// What the engine knows of a kind of component: how to make one, to set its fields from a template's text, to copy
// them, and its methods by name. A component's .cpp makes it known with COMPONENT(Type), see Register.h.
struct ComponentType {
  std::string name;  // with its namespaces, as templates write it: UI_B.PausePanel
  const std::type_info* type = nullptr;
  Owned<Component> (*make)(const ComponentType& type) = nullptr;
  void (*set)(Component& component, FieldSetter& setter) = nullptr;
  void (*copy)(const Component& from, Component& to, FieldCopier& copier) = nullptr;
  std::vector<std::pair<std::string_view, Callback<> (*)(Component&)>> methods;

  // Empty when there is no such method.
  Callback<> BindMethod(Component& component, std::string_view method) const;
};

// None when nothing of that name made itself known.
const ComponentType* FindComponentType(std::string_view name);
// Throws Error for a type without a COMPONENT line.
const ComponentType& TypeOf(const std::type_info& type);

}  // namespace engine

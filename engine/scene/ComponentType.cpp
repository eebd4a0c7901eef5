#include "engine/scene/ComponentType.h"

#include <typeindex>

#include "engine/core/Guard.h"
#include "engine/scene/Register.h"

namespace engine {

namespace {
struct Registry {
  std::map<std::string, ComponentType, std::less<>> byName;
  std::unordered_map<std::type_index, const ComponentType*> byType;
};
}  // namespace

// Filled before main begins, by files in any order.
static Registry& Known() {
  static Registry registry;
  return registry;
}

bool RegisterComponentType(std::string_view rawName, ComponentType type) {
  // "… [with T = UI_B::PausePanel; …]" becomes UI_B.PausePanel; the engine's own go without a namespace.
  const auto begin = rawName.find("T = ") + 4;
  std::string_view rest = rawName.substr(begin, rawName.find_first_of(";]", begin) - begin);
  if (rest.starts_with("engine::")) rest.remove_prefix(8);
  for (std::size_t i = 0; i < rest.size(); ++i) {
    if (rest.substr(i, 2) == "::") {
      type.name += '.';
      ++i;
    } else {
      type.name += rest[i];
    }
  }
  const std::string name = type.name;
  const auto [at, isNew] = Known().byName.emplace(name, std::move(type));
  if (isNew) Known().byType.emplace(*at->second.type, &at->second);
  return isNew;
}

const ComponentType* FindComponentType(std::string_view name) {
  const auto at = Known().byName.find(name);
  return at == Known().byName.end() ? nullptr : &at->second;
}

const ComponentType& TypeOf(const std::type_info& type) {
  const auto at = Known().byType.find(type);
  if (at == Known().byType.end()) throw Error(std::string("a component type has no COMPONENT line: ") + type.name());
  return *at->second;
}

const ComponentType::Method* ComponentType::FindMethod(std::string_view method) const {
  // Those of the bases come first.
  const auto at = std::find_if(methods.rbegin(), methods.rend(), [&](const Method& m) { return m.name == method; });
  return at == methods.rend() ? nullptr : &*at;
}

Callback<> ComponentType::BindMethod(Component& component, std::string_view method) const {
  const Method* found = FindMethod(method);
  return found && found->bind ? found->bind(component) : Callback<>();
}

Callback<> FindMethod(const Object& object, std::string_view method) {
  for (const Object* at = &object; at; at = at->GetParent().Get()) {
    for (const auto& component : at->GetComponents()) {
      if (auto found = TypeOf(typeid(*component)).BindMethod(*component, method)) return found;
    }
  }
  return {};
}

bool CallMethod(const Object& object, std::string_view method, const std::string& text) {
  bool found = false;
  for (const auto& component : object.GetComponents()) {
    const auto* known = component ? TypeOf(typeid(*component)).FindMethod(method) : nullptr;
    if (!known || known->bindNumber) continue;
    found = true;
    Guard("a message to " + std::string(method), [&] {
      if (known->bindText) {
        known->bindText (*component)(text);
      } else {
        known->bind (*component)();
      }
    });
  }
  return found;
}

}  // namespace engine

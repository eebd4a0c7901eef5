#pragma once
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/Callback.h"

namespace engine {

class Component;
class FieldSetter;
class Object;

// What the engine knows of a kind of component: how to make one, to set its fields from a template's text, to copy
// them, and its methods by name. A component's .cpp makes it known with COMPONENT(Type), see Register.h.
struct ComponentType {
  struct Method {
    std::string_view name;
    // One of the three, by what it takes.
    Callback<> (*bind)(Component&) = nullptr;
    Callback<float> (*bindNumber)(Component&) = nullptr;
    Callback<const std::string&> (*bindText)(Component&) = nullptr;
  };

  std::string name;  // with its namespaces, as templates write it: UI_B.PausePanel
  const std::type_info* type = nullptr;
  Owned<Component> (*make)(const ComponentType& type) = nullptr;
  void (*set)(Component& component, FieldSetter& setter) = nullptr;
  void (*copy)(const Component& from, Component& to) = nullptr;
  std::vector<Method> methods;
  // Which calls it overrides: the engine makes no others.
  bool hearsFrames = false;
  bool hearsLateFrames = false;
  bool hearsProgram = false;  // pause, focus, quit

  const Method* FindMethod(std::string_view method) const;
  // Equal to what Bind gives. Empty when there is no such method.
  Callback<> BindMethod(Component& component, std::string_view method) const;
};

// None when nothing of that name made itself known.
const ComponentType* FindComponentType(std::string_view name);
// Throws Error for a type without a COMPONENT line.
const ComponentType& TypeOf(const std::type_info& type);

// A method by its name, on the first component of the object that has it, or of the nearest one above that does. Empty
// when there is none.
Callback<> FindMethod(const Object& object, std::string_view method);

// Calls the method on every component of the object that has it, with the text if it takes one. False when none has.
bool CallMethod(const Object& object, std::string_view method, const std::string& text);

}  // namespace engine

#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "engine/scene/Object.h"

namespace engine {

// The order in which objects and their components are created, switched on and off, started and destroyed.
class Lifecycle {
 public:
  // The objects at the top of the scenes.
  static std::vector<Owned<Object>>& Roots();

  // A tree, or a component, is new in the world.
  static void Join(Object& object);
  static void Join(Component& component);
  // Its own flags or its place have changed: runs what follows from that.
  static void Refresh(Object& object);
  static void Refresh(Component& component);

  static void Mark(Object& object);
  static void Mark(Component& component);
  // Destroys what is marked, then starts what is new, until nothing is left of either.
  static void Settle();
  static void DestroyMarked();
  static bool IsSettled();

  // Calls a method of all running components whose type overrides it, in the order of their creation.
  static void CallFrames();
  static void CallLateFrames();
  static void CallProgram(std::string_view name, const std::function<void(Component&)>& call);
  // False while the game is paused and the object isn't the phone's.
  static bool IsAwake(const Object& object);

  static void Call(Component& component, std::string_view name, void (Component::*method)());

 private:
  static void CallStarted(std::string_view name, bool ComponentType::*hears, void (Component::*method)());
  static void SetFlags(Object& object, bool active);
  static bool ShouldRun(const Component& component);
  static void Gather(const Object& object);
  template <class F>
  static void ForAllBelow(const Object& object, F call);
  static void Create(Component& component);
  static void Start(Object& object);
  static void End(Object& object);
  static void End(Component& component);
  static void Bury(Object& object);
  static void Bury(Component& component);
};

}  // namespace engine

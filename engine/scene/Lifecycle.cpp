#include "engine/scene/Lifecycle.h"

#include "engine/core/Guard.h"
#include "engine/scene/Component.h"
#include "engine/scene/Schedule.h"
#include "engine/scene/World.h"

namespace engine {

static std::vector<Ref<Component>> s_listeners;  // of frames and of the program, in the order of their creation
static std::vector<Ref<Component>> s_unstarted;
static std::vector<Ref<Target>> s_marked;
static std::vector<Ref<Component>> s_walk;  // the walks that are going on, one after the other
static bool s_settling = false;

std::vector<Owned<Object>>& Lifecycle::Roots() {
  static std::vector<Owned<Object>> roots;
  return roots;
}

void Lifecycle::Call(Component& component, std::string_view name, void (Component::*method)()) {
  try {
    (component.*method)();
  } catch (...) {
    ReportException(component.m_type->name + "." + std::string(name));
  }
}

// Callbacks may change the tree, so a walk goes over the components that were there at its start.
template <class F>
void Lifecycle::ForAllBelow(const Object& object, F call) {
  const std::size_t begin = s_walk.size();
  Gather(object);
  const std::size_t end = s_walk.size();
  for (std::size_t i = begin; i < end; ++i) {
    if (Component* component = s_walk[i].Get()) call(*component);
  }
  s_walk.resize(begin);
}

void Lifecycle::Gather(const Object& object) {
  for (const auto& component : object.m_components) s_walk.emplace_back(component.Get());
  for (const auto& child : object.m_children) Gather(*child);
}

void Lifecycle::Join(Object& object) {
  object.m_inWorld = true;
  for (const auto& component : object.m_components) Join(*component);
  for (const auto& child : object.m_children) Join(*child);
}

void Lifecycle::Join(Component& component) {
  const ComponentType& type = *component.m_type;
  if (type.hearsFrames || type.hearsLateFrames || type.hearsProgram) s_listeners.emplace_back(&component);
}

bool Lifecycle::ShouldRun(const Component& component) {
  return component.m_enabled && !component.m_ended && component.m_object->m_activeInScene;
}

void Lifecycle::SetFlags(Object& object, bool active) {
  object.m_activeInScene = active;
  for (const auto& child : object.m_children) {
    if (child->m_active && child->m_activeInScene != active) SetFlags(*child, active);
  }
}

void Lifecycle::Refresh(Object& object) {
  const bool above = object.m_parent ? object.m_parent->m_activeInScene : object.m_inWorld;
  const bool active = above && object.m_active && !object.m_ending;
  if (active == object.m_activeInScene) return;
  World::MarkChanged();
  SetFlags(object, active);
  if (active) ForAllBelow(object, &Create);
  ForAllBelow(object, [](Component& component) {
    if (!component.m_object->m_activeInScene) Schedule::EndRoutines(component);
    Refresh(component);
  });
}

void Lifecycle::Create(Component& component) {
  if (component.m_created || component.m_ended || !component.m_object->m_activeInScene) return;
  component.m_created = true;
  Call(component, "OnCreate", &Component::OnCreate);
}

void Lifecycle::Refresh(Component& component) {
  Create(component);
  const bool run = ShouldRun(component);
  if (run == component.m_running) return;
  component.m_running = run;
  if (run) {
    if (!component.m_started) s_unstarted.emplace_back(&component);
    Call(component, "OnEnable", &Component::OnEnable);
  } else {
    Call(component, "OnDisable", &Component::OnDisable);
  }
}

void Lifecycle::Mark(Object& object) {
  if (object.m_marked || !object.m_inWorld) return;
  object.m_marked = true;
  s_marked.emplace_back(&object);
}

void Lifecycle::Mark(Component& component) {
  if (component.m_object && component.m_object->m_inWorld) s_marked.emplace_back(&component);
}

bool Lifecycle::IsSettled() { return s_marked.empty() && s_unstarted.empty(); }

void Lifecycle::Settle() {
  if (s_settling) return;
  s_settling = true;
  while (!IsSettled()) {
    DestroyMarked();
    for (std::size_t i = 0; i < s_unstarted.size() && s_marked.empty(); ++i) {
      const Ref<Component> component = s_unstarted[i];
      if (component && component->m_running && !component->m_started) Start(*component->m_object);
    }
    if (s_marked.empty()) s_unstarted.clear();
  }
  s_settling = false;
}

// Parents before children, whatever the order in which they were made.
void Lifecycle::Start(Object& object) {
  if (object.m_parent) Start(*object.m_parent);
  for (std::size_t i = 0; i < object.m_components.size(); ++i) {
    const Owned<Component> component = object.m_components[i];
    if (!component->m_running || component->m_started) continue;
    component->m_started = true;
    Call(*component, "OnStart", &Component::OnStart);
  }
}

void Lifecycle::DestroyMarked() {
  const bool wasSettling = std::exchange(s_settling, true);  // nobody may begin another one inside an OnDestroy
  for (std::size_t i = 0; i < s_marked.size(); ++i) {
    const Ref<Target> marked = s_marked[i];
    if (auto* object = dynamic_cast<Object*>(marked.Get())) {
      End(*object);
    } else if (auto* component = dynamic_cast<Component*>(marked.Get())) {
      End(*component);
    }
  }
  s_marked.clear();
  s_settling = wasSettling;
}

void Lifecycle::End(Object& object) {
  object.m_ending = true;
  Refresh(object);
  bool again = true;
  while (again) {  // what was put below it meanwhile goes too
    again = false;
    ForAllBelow(object, [&](Component& component) {
      if (!component.m_created || component.m_ended) return;
      const Object& at = *component.m_object;
      if (&at != &object && !at.IsBelow(object)) return;  // another's OnDestroy has saved it
      component.m_ended = again = true;
      Call(component, "OnDestroy", &Component::OnDestroy);
    });
  }
  World::MarkChanged();
  const Owned<Object> memory = object.Detach();
  Bury(object);
}

void Lifecycle::End(Component& component) {
  const Ref<Object> object = component.m_object;
  component.m_enabled = false;
  Refresh(component);
  if (component.m_created && !component.m_ended) {
    component.m_ended = true;
    Call(component, "OnDestroy", &Component::OnDestroy);
  }
  World::MarkChanged();
  auto& all = object->m_components;
  const auto at = std::find_if(all.begin(), all.end(), [&](const auto& each) { return each.Get() == &component; });
  const Owned<Component> memory = *at;
  all.erase(at);
  Bury(component);
}

void Lifecycle::Bury(Object& object) {
  for (const auto& component : object.m_components) Bury(*component);
  for (const auto& child : object.m_children) {
    Bury(*child);
    child->m_parent = nullptr;
  }
  object.EndLife();
  object.m_components.clear();
  object.m_children.clear();
}

void Lifecycle::Bury(Component& component) {
  component.m_ended = true;
  component.m_running = false;
  Schedule::EndAll(component);
  component.EndLife();
  component.m_listeners->DropAll(component.m_begin);
}

bool Lifecycle::IsAwake(const Object& object) { return !World::IsPaused() || object.LivesInPause(); }

void Lifecycle::CallStarted(std::string_view name, bool ComponentType::*hears, void (Component::*method)()) {
  const std::size_t count = s_listeners.size();  // what is made now has not been started yet
  for (std::size_t i = 0; i < count; ++i) {
    Component* component = s_listeners[i].Get();
    if (!component || !component->m_running || !component->m_started || !(component->m_type->*hears)) continue;
    if (IsAwake(*component->m_object)) Call(*component, name, method);
  }
}

void Lifecycle::CallFrames() {
  std::erase_if(s_listeners, [](const auto& component) { return !component; });
  CallStarted("OnFrame", &ComponentType::hearsFrames, &Component::OnFrame);
}

void Lifecycle::CallLateFrames() {
  CallStarted("OnLateFrame", &ComponentType::hearsLateFrames, &Component::OnLateFrame);
}

void Lifecycle::CallProgram(std::string_view name, const std::function<void(Component&)>& call) {
  const std::size_t count = s_listeners.size();
  for (std::size_t i = 0; i < count; ++i) {
    const Ref<Component> component = s_listeners[i];
    if (!component || !component->m_running || !component->m_type->hearsProgram) continue;
    try {
      call(*component);
    } catch (...) {
      ReportException(component->m_type->name + "." + std::string(name));
    }
  }
}

}  // namespace engine

#include "engine/scene/Object.h"

#include "engine/scene/Lifecycle.h"
#include "engine/ui/Sheets.h"

namespace engine {

Object::Object(std::string name) : m_name(std::move(name)) {}

Object::~Object() {
  for (const auto& child : m_children) child->m_parent = nullptr;
}

// --- Making and destroying

Ref<Object> Object::Make(std::string name, const Ref<Object>& parent) {
  const auto made = MakeOwned<Object>(std::move(name));
  return Place(made, parent);
}

Ref<Object> Object::Copy(const Ref<Object>& from, const Ref<Object>& parent) { return Place(CopyTree(*from), parent); }

Ref<Object> Object::Place(const Owned<Object>& made, const Ref<Object>& parent) {
  made->m_parent = parent.Get();
  made->Siblings().push_back(made);
  if (!parent || parent->m_inWorld) {
    Lifecycle::Join(*made);
    Lifecycle::Refresh(*made);
  }
  return made;
}

// Reading a source's m_copy leads to its copy until ForgetCopies.
Owned<Object> Object::CopyPlainly(const Object& from) {
  const auto made = MakeOwned<Object>(from.m_name);
  Object& to = *made;
  from.m_copy = &to;
  to.m_active = from.m_active;
  to.m_livesInPause = from.m_livesInPause;
  to.m_anchorMin = from.m_anchorMin;
  to.m_anchorMax = from.m_anchorMax;
  to.m_pivot = from.m_pivot;
  to.m_anchored = from.m_anchored;
  to.m_sizeDelta = from.m_sizeDelta;
  to.m_rotation = from.m_rotation;
  to.m_angles = from.m_angles;
  to.m_anglesValid = from.m_anglesValid;
  to.m_scale = from.m_scale;
  to.m_components.reserve(from.m_components.size());
  for (const auto& component : from.m_components) {
    const auto& copy = to.m_components.emplace_back(component->m_type->make(*component->m_type));
    copy->m_object = &to;
    copy->m_enabled = component->m_enabled;
    component->m_copy = copy.Get();
  }
  to.m_children.reserve(from.m_children.size());
  for (const auto& child : from.m_children) {
    to.m_children.emplace_back(CopyPlainly(*child))->m_parent = &to;
  }
  return made;
}

void Object::CopyFields(const Object& from) {
  for (const auto& component : from.m_components) component->m_type->copy(*component, *component->m_copy);
  for (const auto& child : from.m_children) CopyFields(*child);
}

void Object::ForgetCopies(const Object& from) {
  from.m_copy = nullptr;
  for (const auto& component : from.m_components) component->m_copy = nullptr;
  for (const auto& child : from.m_children) ForgetCopies(*child);
}

Owned<Object> Object::CopyTree(const Object& from) {
  const auto made = CopyPlainly(from);
  CopyFields(from);
  ForgetCopies(from);
  return made;
}

void Object::Destroy() { Lifecycle::Mark(*this); }

void Object::KeepForever() {
  SetParent(nullptr);
  m_kept = true;
}

void Object::SetLivesInPause() {
  m_livesInPause = true;
  Sheets::MarkUnsorted();
  Changed();
}

bool Object::LivesInPause() const {
  for (const Object* at = this; at; at = at->m_parent) {
    if (at->m_livesInPause) return true;
  }
  return false;
}

void Object::SetActive(bool active) {
  if (m_active == active) return;
  m_active = active;
  if (m_inWorld) Lifecycle::Refresh(*this);
}

// --- Components

Ref<Component> Object::Add(const ComponentType& type) {
  const Owned<Component> made = m_components.emplace_back(type.make(type));
  made->m_object = this;
  if (m_inWorld) {
    Lifecycle::Join(*made);
    Lifecycle::Refresh(*made);
  }
  return made;
}

std::vector<Ref<Component>> Object::GetComponents() const { return {m_components.begin(), m_components.end()}; }

// --- The tree

Ref<Object> Object::GetParent() const { return m_parent; }

std::vector<Owned<Object>>& Object::Siblings() const { return m_parent ? m_parent->m_children : Lifecycle::Roots(); }

Owned<Object> Object::Detach() {
  auto& siblings = Siblings();
  const auto at =
      std::find_if(siblings.begin(), siblings.end(), [this](const auto& each) { return each.Get() == this; });
  Owned<Object> self = *at;
  siblings.erase(at);
  m_parent = nullptr;
  return self;
}

void Object::SetParent(const Ref<Object>& parent, bool keepWorld) {
  if (parent.Get() == m_parent || m_ending) return;
  if (parent && (parent.Get() == this || parent->IsBelow(*this))) throw Error(m_name + " can't lie below itself");
  if (!m_inWorld || (parent && !parent->m_inWorld)) throw Error(m_name + " or its new parent is part of a template");
  const glm::vec3 position = GetPosition();
  const glm::quat rotation = GetRotation();
  const glm::vec3 scale = GetWorldScale();
  const Owned<Object> self = Detach();
  m_parent = parent.Get();
  m_kept = false;
  Siblings().push_back(self);
  Invalidate();
  if (keepWorld) {
    SetPosition(position);
    SetRotation(rotation);
    const glm::vec3 above = m_parent ? m_parent->GetWorldScale() : glm::vec3(1);
    for (int axis = 0; axis < 3; ++axis) {
      // Where one parent is flat there is no scale that could be kept.
      if (scale[axis] != 0 && above[axis] != 0) m_scale[axis] = scale[axis] / above[axis];
    }
    Invalidate();
  }
  Lifecycle::Refresh(*this);
  Changed();
}

Ref<Object> Object::GetChild(int index) const {
  return index >= 0 && index < ChildCount() ? m_children[static_cast<std::size_t>(index)].Get() : nullptr;
}

void Object::SetName(std::string name) { m_name = std::move(name); }

Ref<Object> Object::Find(std::string_view path) const {
  if (path == ".") return const_cast<Object*>(this);
  const auto slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (const auto& child : m_children) {
    if (child->m_name != first) continue;
    if (slash == path.npos) return child;
    if (auto found = child->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

static Ref<Object> FindActive(const Object& object, std::string_view name, std::string_view rest, bool below) {
  if (!object.IsActiveInScene()) return nullptr;
  if (object.GetName() == name) {
    const Ref<Object> found = rest.empty() ? object.Find(".") : object.Find(rest);
    if (found && found->IsActiveInScene()) return found;
  }
  for (int i = 0; below && i < object.ChildCount(); ++i) {
    if (auto found = FindActive(*object.GetChild(i), name, rest, below)) return found;
  }
  return nullptr;
}

Ref<Object> Object::FindInScenes(std::string_view path) {
  const bool fromTop = path.starts_with('/');
  if (fromTop) path.remove_prefix(1);
  const auto slash = std::min(path.find('/'), path.size());
  const std::string_view rest = path.substr(std::min(slash + 1, path.size()));
  for (const auto& root : Lifecycle::Roots()) {
    if (auto found = FindActive(*root, path.substr(0, slash), rest, !fromTop)) return found;
  }
  return nullptr;
}

int Object::GetSiblingIndex() const {
  const auto& siblings = Siblings();
  const auto at =
      std::find_if(siblings.begin(), siblings.end(), [this](const auto& each) { return each.Get() == this; });
  return static_cast<int>(at - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
  if (!m_inWorld) return;
  auto& siblings = Siblings();
  const int from = GetSiblingIndex();
  const int to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  if (from == to) return;
  const auto begin = siblings.begin();
  if (from < to) {
    std::rotate(begin + from, begin + from + 1, begin + to + 1);
  } else {
    std::rotate(begin + to, begin + from, begin + from + 1);
  }
  Changed();
}

void Object::SetAsLastSibling() { SetSiblingIndex(static_cast<int>(Siblings().size()) - 1); }

bool Object::IsBelow(const Object& ancestor) const {
  for (const Object* at = m_parent; at; at = at->m_parent) {
    if (at == &ancestor) return true;
  }
  return false;
}

}  // namespace engine

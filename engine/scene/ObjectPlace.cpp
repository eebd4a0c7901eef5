#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/Object.h"
#include "engine/scene/World.h"

// Where an object is, and how large: the second half of Object.cpp.
namespace engine {

void Object::Changed() const {
  if (m_activeInScene) World::MarkChanged();
}

void Object::Invalidate() const {
  if (!m_worldValid) return;  // then nothing below it holds either
  m_worldValid = false;
  for (const auto& child : m_children) child->Invalidate();
}

void Object::Moved() const {
  Invalidate();
  Changed();
}

// The point between the anchors that the pivot hangs on, from the parent's pivot.
glm::vec3 Object::GetAnchorPoint() const {
  if (!m_parent) return {0, 0, 0};
  const glm::vec2 fraction = m_anchorMin + (m_anchorMax - m_anchorMin) * m_pivot - m_parent->m_pivot;
  if (fraction == glm::vec2(0, 0)) return {0, 0, 0};
  return {fraction * m_parent->GetSize(), 0};
}

glm::vec3 Object::GetLocalPosition() const { return GetAnchorPoint() + m_anchored; }

void Object::SetLocalPosition(glm::vec3 position) { SetAnchoredPosition(position - GetAnchorPoint()); }

glm::vec3 Object::GetPosition() const { return GetWorldMatrix()[3]; }

void Object::SetPosition(glm::vec3 position) { SetLocalPosition(m_parent ? m_parent->ToLocal(position) : position); }

glm::quat Object::GetRotation() const { return m_parent ? m_parent->GetRotation() * m_rotation : m_rotation; }

void Object::SetRotation(const glm::quat& rotation) {
  SetLocalRotation(m_parent ? glm::conjugate(m_parent->GetRotation()) * rotation : rotation);
}

void Object::SetLocalRotation(const glm::quat& rotation) {
  if (rotation == m_rotation) return;
  m_rotation = rotation;
  m_anglesValid = false;
  Moved();
}

// About z first, then x, then y.
void Object::SetLocalAngles(glm::vec3 degrees) {
  const glm::vec3 angles = glm::radians(degrees);
  const glm::quat rotation = glm::angleAxis(angles.y, glm::vec3(0, 1, 0)) *
                             glm::angleAxis(angles.x, glm::vec3(1, 0, 0)) *
                             glm::angleAxis(angles.z, glm::vec3(0, 0, 1));
  SetLocalRotation(rotation);
  m_angles = degrees;
  m_anglesValid = true;
}

glm::vec3 Object::GetLocalAngles() const {
  if (m_anglesValid) return m_angles;
  const glm::mat3 turn = glm::mat3_cast(m_rotation);  // columns
  const float sine = std::clamp(-turn[2][1], -1.0f, 1.0f);
  glm::vec3 angles{std::asin(sine), 0, 0};
  if (std::abs(sine) < 0.99999f) {
    angles.y = std::atan2(turn[2][0], turn[2][2]);
    angles.z = std::atan2(turn[0][1], turn[1][1]);
  } else {  // straight up or down: y and z turn about the same line
    angles.y = std::atan2(-turn[0][2], turn[0][0]);
  }
  m_angles = glm::degrees(angles);
  m_anglesValid = true;
  return m_angles;
}

void Object::SetLocalScale(glm::vec3 scale) {
  if (scale == m_scale) return;
  m_scale = scale;
  Moved();
}

glm::vec3 Object::GetWorldScale() const { return m_parent ? m_parent->GetWorldScale() * m_scale : m_scale; }

const glm::mat4& Object::GetWorldMatrix() const {
  if (m_worldValid) return m_world;
  const glm::mat3 turn = glm::mat3_cast(m_rotation);
  const glm::mat4 local(glm::vec4(turn[0] * m_scale.x, 0), glm::vec4(turn[1] * m_scale.y, 0),
                        glm::vec4(turn[2] * m_scale.z, 0), glm::vec4(GetLocalPosition(), 1));
  m_world = m_parent ? m_parent->GetWorldMatrix() * local : local;
  m_worldValid = true;
  return m_world;
}

glm::vec3 Object::ToWorld(glm::vec3 local) const { return GetWorldMatrix() * glm::vec4(local, 1); }

// Step by step instead of by the inverse matrix, which a scale of 0 doesn't have: such an axis gives 0.
glm::vec3 Object::ToLocal(glm::vec3 world) const {
  glm::vec3 point = m_parent ? m_parent->ToLocal(world) : world;
  point = glm::conjugate(m_rotation) * (point - GetLocalPosition());
  for (int axis = 0; axis < 3; ++axis) point[axis] = m_scale[axis] == 0 ? 0 : point[axis] / m_scale[axis];
  return point;
}

void Object::SetAnchors(glm::vec2 min, glm::vec2 max) {
  if (min == m_anchorMin && max == m_anchorMax) return;
  m_anchorMin = min;
  m_anchorMax = max;
  Moved();
}

void Object::SetPivot(glm::vec2 pivot) {
  if (pivot == m_pivot) return;
  m_pivot = pivot;
  Moved();
}

void Object::SetAnchoredPosition(glm::vec2 position) { SetAnchoredPosition(glm::vec3(position, m_anchored.z)); }

void Object::SetAnchoredPosition(glm::vec3 position) {
  if (position == m_anchored) return;
  m_anchored = position;
  Moved();
}

void Object::SetSizeDelta(glm::vec2 sizeDelta) {
  if (sizeDelta == m_sizeDelta) return;
  m_sizeDelta = sizeDelta;
  Moved();
}

void Object::SetOffsets(glm::vec2 min, glm::vec2 max) {
  SetSizeDelta(max - min);
  SetAnchoredPosition(glm::mix(min, max, m_pivot));
}

glm::vec2 Object::GetSize() const {
  if (!m_parent || m_anchorMin == m_anchorMax) return m_sizeDelta;
  return (m_anchorMax - m_anchorMin) * m_parent->GetSize() + m_sizeDelta;
}

void Object::SetSize(glm::vec2 size) { SetSizeDelta(size - (GetSize() - m_sizeDelta)); }

Rect Object::GetRect() const {
  const glm::vec2 size = GetSize();
  return {-m_pivot * size, size};
}

std::array<glm::vec3, 4> Object::GetWorldCorners() const {
  const Rect rect = GetRect();
  const glm::vec2 max = rect.Max();
  return {ToWorld({rect.min, 0}), ToWorld({rect.min.x, max.y, 0}), ToWorld({max, 0}), ToWorld({max.x, rect.min.y, 0})};
}

}  // namespace engine

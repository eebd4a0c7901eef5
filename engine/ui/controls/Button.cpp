#include "engine/ui/controls/Button.h"

#include "engine/scene/Register.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace engine {

COMPONENT(Button)

static constexpr glm::vec3 kPressed(0.95f, 0.95f, 1);

void Button::OnStart() {
  if (!m_onClick.empty()) m_call = FindMethod(*GetObject(), m_onClick);
}
void Button::OnDisable() { SetPressed(false); }

// A part of a screen may find the method above the place where it is used; a screen has to have it.
void Button::CheckTemplate(bool isPart) const {
  const Object& object = *GetObject();
  if (isPart || m_onClick.empty() || !object.GetAbove<Canvas>() || FindMethod(object, m_onClick)) return;
  throw Error("the button " + object.GetName() + " calls " + m_onClick +
              ", which no component above it lists with METHODS");
}

void Button::SetInteractable(bool interactable) {
  if (interactable == m_interactable) return;
  m_interactable = interactable;
  World::MarkChanged();
  if (!interactable) SetPressed(false);
}

void Button::OnClick(const PointerEvent&) {
  if (!m_interactable) return;
  Guard("a button's " + m_onClick, [&] { m_call(); });
  m_clicked.Raise();
}

void Button::OnPress(const PointerEvent&) { SetPressed(m_interactable); }
void Button::OnRelease(const PointerEvent&) { SetPressed(false); }
void Button::OnLeave(const PointerEvent&) { SetPressed(false); }

void Button::SetPressed(bool pressed) {
  if (!m_sinks || pressed == m_pressed) return;
  m_pressed = pressed;
  Object& object = *GetObject();
  if (pressed) {
    m_restScale = object.GetLocalScale();
    object.SetLocalScale(m_restScale * kPressed);
  } else if (object.GetLocalScale() == m_restScale * kPressed) {
    // Otherwise the scale is somebody else's by now.
    object.SetLocalScale(m_restScale);
  }
}

}  // namespace engine

#include "engine/ui/controls/Button.h"

#include "engine/scene/Register.h"

namespace engine {

COMPONENT(Button)

static constexpr glm::vec3 kPressed(0.95f, 0.95f, 1);

void Button::OnStart() {
  if (!m_onClick.empty()) m_call = FindMethod(*GetObject(), m_onClick);
}
void Button::OnDisable() { SetPressed(false); }

void Button::SetInteractable(bool interactable) {
  m_interactable = interactable;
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

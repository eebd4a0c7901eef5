#pragma once
#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {

// A number between two ends, shown by a bar that grows and a handle that can be dragged. Either may be missing.
class Slider : public Component, public PressHandler, public DragHandler {
 public:
  Event<float>& Changed() { return m_changed; }
  float GetValue() const { return m_value; }
  void SetValue(float value);
  void SetValueQuietly(float value);  // reports nothing
  void SetRange(float min, float max);
  void SetInteractable(bool interactable) { m_interactable = interactable; }

  void OnPress(const PointerEvent& event) override;
  void OnRelease(const PointerEvent&) override {}
  bool OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override {}

 protected:
  void OnEnable() override;

 private:
  void Follow(const PointerEvent& event);
  void Show();

  float m_value = 0;
  float m_min = 0;
  float m_max = 1;
  bool m_whole = false;  // whole numbers only
  bool m_interactable = true;
  Ref<Object> m_fill;    // its right anchor follows the value
  Ref<Object> m_handle;  // its anchors follow the value
  Event<float> m_changed;
  FIELDS(m_value, m_min, m_max, m_whole, m_interactable, m_fill, m_handle)
};

}  // namespace engine

#include "engine/ui/controls/Slider.h"

#include "engine/scene/Register.h"

namespace engine {

COMPONENT(Slider)

void Slider::OnEnable() { Show(); }

void Slider::SetValue(float value) {
  const float old = m_value;
  SetValueQuietly(value);
  if (m_value != old) m_changed.Raise(m_value);
}

void Slider::SetValueQuietly(float value) {
  if (m_whole) value = std::round(value);
  m_value = std::clamp(value, std::min(m_min, m_max), std::max(m_min, m_max));
  Show();
}

void Slider::SetRange(float min, float max) {
  m_min = min;
  m_max = max;
  SetValue(m_value);
}

void Slider::OnPress(const PointerEvent& event) { Follow(event); }

bool Slider::OnBeginDrag(const PointerEvent&) { return m_interactable; }

void Slider::OnDrag(const PointerEvent& event) { Follow(event); }

void Slider::Follow(const PointerEvent& event) {
  if (!m_interactable) return;
  const Rect rect = GetObject()->GetRect();
  if (rect.size.x <= 0) return;
  const float way = (GetObject()->ToLocal(event.world).x - rect.min.x) / rect.size.x;
  SetValue(m_min + (m_max - m_min) * std::clamp(way, 0.0f, 1.0f));
}

void Slider::Show() {
  const float way = m_max != m_min ? (m_value - m_min) / (m_max - m_min) : 0;
  if (m_fill) m_fill->SetAnchors(m_fill->GetAnchorMin(), {way, m_fill->GetAnchorMax().y});
  if (m_handle) m_handle->SetAnchors({way, m_handle->GetAnchorMin().y}, {way, m_handle->GetAnchorMax().y});
}

}  // namespace engine

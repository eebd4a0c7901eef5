#include "engine/ui/controls/Slider.h"

#include "engine/scene/Register.h"

namespace engine {

COMPONENT(Slider)

void Slider::SetValue(float value) {
  m_value = std::clamp(value, std::min(m_min, m_max), std::max(m_min, m_max));
  Show();
}

void Slider::SetRange(float min, float max) {
  m_min = min;
  m_max = max;
  SetValue(m_value);
}

void Slider::Show() {
  const float way = m_max != m_min ? (m_value - m_min) / (m_max - m_min) : 0;
  if (m_fill) m_fill->SetAnchors(m_fill->GetAnchorMin(), {way, m_fill->GetAnchorMax().y});
  if (m_handle) m_handle->SetAnchors({way, m_handle->GetAnchorMin().y}, {way, m_handle->GetAnchorMax().y});
}

}  // namespace engine

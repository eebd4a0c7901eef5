#include "engine/ui/layout/Wide.h"

#include "engine/scene/Register.h"
#include "engine/ui/Canvas.h"

namespace engine {

COMPONENT(Wide)

Wide::Place Wide::Place::Of(const Object& object) {
  return {object.GetAnchorMin(), object.GetAnchorMax(), object.GetPivot(), object.GetAnchoredPosition(),
          object.GetSizeDelta()};
}

void Wide::Place::Give(Object& object) const {
  object.SetAnchors(anchorMin, anchorMax);
  object.SetPivot(pivot);
  object.SetAnchoredPosition(position);
  object.SetSizeDelta(sizeDelta);
}

void Wide::SetScale(glm::vec3 scale) {
  m_otherScale = scale;
  m_scales = true;
}

void Wide::OnCreate() {
  if (const auto design = GetObject()->GetAbove<CanvasScaler>()) Take(design->IsWide());
}

void Wide::Take(bool isWide) {
  if (std::exchange(m_isWide, isWide) == isWide) return;
  const Place next = std::exchange(m_other, Place::Of(*GetObject()));
  next.Give(*GetObject());
  if (m_scales) GetObject()->SetLocalScale(std::exchange(m_otherScale, GetObject()->GetLocalScale()));
}

}  // namespace engine

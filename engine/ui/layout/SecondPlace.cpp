#include "engine/ui/layout/SecondPlace.h"

#include "engine/scene/Register.h"
#include "engine/ui/Canvas.h"

namespace engine {

COMPONENT(Wide)
COMPONENT(Low)

SecondPlace::Place SecondPlace::Place::Of(const Object& object) {
  return {object.GetAnchorMin(), object.GetAnchorMax(), object.GetPivot(), object.GetAnchoredPosition(),
          object.GetSizeDelta()};
}

void SecondPlace::Place::Give(Object& object) const {
  object.SetAnchors(anchorMin, anchorMax);
  object.SetPivot(pivot);
  object.SetAnchoredPosition(position);
  object.SetSizeDelta(sizeDelta);
}

void SecondPlace::SetScale(glm::vec3 scale) {
  m_otherScale = scale;
  m_scales = true;
}

void SecondPlace::OnCreate() {
  if (const auto design = GetObject()->GetAbove<CanvasScaler>()) Take(IsMeantFor(*design));
}

void SecondPlace::Take(bool isTaken) {
  if (std::exchange(m_isTaken, isTaken) == isTaken) return;
  const Place next = std::exchange(m_other, Place::Of(*GetObject()));
  next.Give(*GetObject());
  if (m_scales) GetObject()->SetLocalScale(std::exchange(m_otherScale, GetObject()->GetLocalScale()));
}

bool Wide::IsMeantFor(const CanvasScaler& design) const { return design.IsWide(); }
bool Low::IsMeantFor(const CanvasScaler& design) const { return design.IsLow(); }

}  // namespace engine

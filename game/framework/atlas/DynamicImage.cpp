#include "game/framework/atlas/DynamicImage.h"

#include "engine/scene/Register.h"

namespace Plexa {

COMPONENT(DynamicImage)
COMPONENT(DynamicClick)
COMPONENT(DynamicDisable)

void DynamicImage::OnCreate() {
  Image::OnCreate();
  if (!m_defaultSprite) m_defaultSprite = GetSprite();  // a copy's own sprite lies on a page already
  if (!m_defaultSprite || m_fixedName.empty()) return;
  const auto placed = m_hold.Take(m_defaultSprite, m_fixedName);
  if (!placed || !placed->texture) return;
  auto shown = std::make_shared<engine::Sprite>(*m_defaultSprite);
  shown->texture = placed->texture;
  shown->area = placed->uv_rect;
  SetSprite(std::move(shown));
}

}  // namespace Plexa

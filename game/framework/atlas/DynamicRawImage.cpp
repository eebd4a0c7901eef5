#include "game/framework/atlas/DynamicRawImage.h"

#include "engine/scene/Register.h"

namespace Plexa {

COMPONENT(DynamicRawImage)

// A copy shows the same picture, but holds nothing yet.
void DynamicRawImage::OnCreate() {
  RawImage::OnCreate();
  SetImage(m_picture, m_abName);
}

void DynamicRawImage::SetImage(engine::SpritePtr picture, const std::string& abName) {
  if (!picture) return;
  m_picture = std::move(picture);
  m_abName = abName;
  if (m_isUseUI) {
    RemoveImage();
    SetTexture(m_picture->texture);
    SetArea(m_picture->area);
  } else if (const auto placed = m_hold.Take(m_picture, (abName.empty() ? "" : abName + "/") + m_picture->name)) {
    SetTexture(placed->texture);
    SetArea(placed->uv_rect);
  }
}

}  // namespace Plexa

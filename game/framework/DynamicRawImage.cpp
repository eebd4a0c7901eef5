#include "game/framework/DynamicRawImage.h"

#include "engine/scene/Register.h"

namespace Plexa {

COMPONENT(DynamicRawImage)

DynamicRawImage::~DynamicRawImage() { RemoveImage(); }

// A copy shows the same picture, but holds nothing yet.
void DynamicRawImage::OnCreate() {
  RawImage::OnCreate();
  if (m_picture && m_textureName.empty()) SetImage(m_picture, m_abName);
}

void DynamicRawImage::SetImage(engine::SpritePtr picture, const std::string& abName) {
  if (!picture) return;
  m_picture = std::move(picture);
  m_abName = abName;
  if (m_isUseUI) {
    RemoveImage();
    SetTexture(m_picture->texture);
    SetArea(m_picture->area);
    return;
  }
  std::string name = abName.empty() ? m_picture->name : abName + "/" + m_picture->name;
  if (name == m_textureName) return;
  RemoveImage();
  m_textureName = std::move(name);
  const AtlasPicture placed = GetAtlas().SetTexture(m_picture, m_textureName);
  SetTexture(placed.texture);
  SetArea(placed.uv_rect);
}

void DynamicRawImage::RemoveImage() {
  if (!m_textureName.empty()) GetAtlas().RemoveTexture(std::exchange(m_textureName, {}));
}

}  // namespace Plexa

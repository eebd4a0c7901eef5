#include "game/framework/atlas/AtlasHold.h"

namespace Plexa {

static DynamicAtlas& Atlas() { return DynamicAtlasMgr::S()->GetDynamicAtlas(DynamicAtlasGroup::Size_1024); }

std::optional<AtlasPicture> AtlasHold::Take(const engine::SpritePtr& picture, std::string name) {
  if (name == m_name) return std::nullopt;
  Release();
  m_name = std::move(name);
  return Atlas().SetTexture(picture, m_name);
}

void AtlasHold::Release() {
  if (!m_name.empty()) Atlas().RemoveTexture(std::exchange(m_name, {}));
}

}  // namespace Plexa

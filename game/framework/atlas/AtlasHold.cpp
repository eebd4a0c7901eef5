#include "game/framework/atlas/AtlasHold.h"

namespace Plexa {

static DynamicAtlas& Atlas() { return DynamicAtlasMgr::S()->GetDynamicAtlas(DynamicAtlasGroup::Size_1024); }

std::optional<AtlasPicture> AtlasHold::Take(const engine::SpritePtr& picture, std::string name) {
  if (name == m_name) return std::nullopt;
  Release();
  const AtlasPicture placed = Atlas().SetTexture(picture, name);
  if (placed.texture) m_name = std::move(name);  // what found no place must not let go of another's
  return placed;
}

void AtlasHold::Release(bool clearRange) {
  if (!m_name.empty()) Atlas().RemoveTexture(std::exchange(m_name, {}), clearRange);
}

}  // namespace Plexa

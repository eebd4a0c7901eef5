#include "game/table/piles/AreaPile.h"

#include "engine/ui/Image.h"
#include "game/cards/DataMgr.h"

namespace CardGame {

void AreaPile::ReloadTheme() {
  if (const auto* theme = DataMgr::S()->GetUsingTableTheme()) {
    m_imageAreaBg->SetSprite(theme->tableBg.GetAreaBgResource());
  }
  m_imageAreaBg->GetObject()->SetLocalScale({1, 1, 1});
}

void AreaPile::SetAreaVisible(bool visible) { m_imageAreaBg->GetObject()->SetActive(visible); }

}  // namespace CardGame

#include "game/tasks/levels/TrophyItem.h"

#include "engine/scene/Register.h"
#include "engine/ui/Image.h"
#include "game/data/records/Player.h"

using UI_B::Player;

COMPONENT(TrophyItem)

void TrophyItem::RefreshTrophy(int nLevel) {
  const int level = std::max(nLevel, 1);
  for (const auto& stars : m_goLevels) stars->SetActive(false);
  m_imageTrophyBase->SetSprite(Player::GetTrophyBaseByLevel(level));
  m_imageTitle->SetSprite(Player::GetTrophyTitleByLevel(level));
  const engine::Color tint = nLevel == kLocked ? engine::Color{0, 0, 0, 1} : engine::Color{1, 1, 1, 1};
  m_imageTrophyBase->SetColor(tint);
  m_imageTitle->SetColor(tint);
  if (nLevel == kLocked) return;

  const auto& stars = m_goLevels[static_cast<std::size_t>((level - 1) % 6)];
  stars->SetActive(true);
  for (int i = 0; i < stars->ChildCount(); ++i) {
    stars->GetChild(i)->Get<engine::Image>()->SetSprite(Player::GetTrophyIconByLevel(level));
  }
}

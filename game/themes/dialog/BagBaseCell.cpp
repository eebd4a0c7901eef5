#include "game/themes/dialog/BagBaseCell.h"

#include "engine/scene/Register.h"
#include "engine/ui/Image.h"

namespace UI_B {

COMPONENT(BagBaseCell)

void BagBaseCell::RefreshData(const engine::Ref<ThemeItem>& item, OnClickItem onClickItem) {
  themeItem = item;
  m_onClickItem = std::move(onClickItem);
  m_goSelect->SetActive(item->status == ThemeItem::ItemStatus::Selected);
  m_newTagObj->SetActive(item->status == ThemeItem::ItemStatus::NewAvailable);
  m_lockObj->SetActive(item->IsLocked());
  m_itemImage->GetObject()->SetActive(!item->IsLocked());
  if (!item->IsLocked()) m_itemImage->SetSprite(item->GetItemThumbnailSprite());
}

void BagBaseCell::Choose() { m_onClickItem(themeItem, GetObject()); }

}  // namespace UI_B

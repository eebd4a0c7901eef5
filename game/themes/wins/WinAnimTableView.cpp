#include "game/themes/wins/WinAnimTableView.h"

#include <algorithm>

#include "engine/scene/Register.h"
#include "game/themes/Theme.h"
#include "game/themes/wins/CollectAniItem.h"
#include "game/themes/wins/WinAnimPackCell.h"

COMPONENT(WinAnimTableView)

using UI_B::Collection;

void WinAnimTableView::OnCreate() {
  m_tableView->Datasource = this;
  m_tableView->Delegate = this;
}

void WinAnimTableView::ForceUpdate(bool bLocateLocked) {
  m_packDatas = Collection().GetWinAnimPackDatas();
  int shown = std::max(Collection().GetUnlockWinAnimationsNum() - 1, 0) / WinAnimPackData::kItems;
  if (bLocateLocked) {
    const auto locked =
        std::find_if(m_packDatas.begin(), m_packDatas.end(), [](const auto& pack) { return pack.isLocked; });
    shown = locked == m_packDatas.end() ? 0 : locked->index;
  }
  m_tableView->ReloadData();
  m_tableView->ScrollToOffset(m_tableView->OffsetAtIndex(shown));
}

void WinAnimTableView::RefreshData() { m_tableView->RefreshUI(); }

engine::Ref<CollectAniItem> WinAnimTableView::GetCollectAniItem(int themeIndex) const {
  const auto row = engine::Cast<WinAnimPackCell>(m_tableView->CellAtIndex(themeIndex / WinAnimPackData::kItems));
  return row ? row->GetCollectAniItem(themeIndex % WinAnimPackData::kItems) : nullptr;
}

engine::Ref<UITableViewCell> WinAnimTableView::CellForIndex(UITableView& tableview, int index) {
  auto cell = tableview.DequeueReusableCell();
  if (!cell) cell = m_goPrefabsCell->Make(tableview.GetContent())->Get<UITableViewCell>();
  const auto row = engine::Cast<WinAnimPackCell>(cell);
  row->bAnimCell = bAnimCell;
  row->packData = m_packDatas.at(static_cast<std::size_t>(index));
  row->RefreshUI();
  return cell;
}

float WinAnimTableView::HeightForIndex(UITableView&, int index) {
  return m_goPrefabsCell->GetSleeping()->Get<WinAnimPackCell>()->GetCellHeight(
      m_packDatas.at(static_cast<std::size_t>(index)));
}

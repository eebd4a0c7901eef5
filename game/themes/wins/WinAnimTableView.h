#pragma once
#include "engine/scene/Template.h"
#include "game/framework/lists/UITableView.h"
#include "game/themes/wins/WinAnimPackData.h"

class CollectAniItem;

// All win animations, in packs. In the themes they are there to be seen and chosen; after a win the list shows what the
// player has just got.
class WinAnimTableView : public engine::Component, public UITableViewDataSource, public UITableViewDelegate {
 public:
  // Shows the first pack of which the player misses something, or the one with what he got last.
  void ForceUpdate(bool bLocateLocked);
  void RefreshData();  // where it stands
  // None when it isn't in sight.
  engine::Ref<CollectAniItem> GetCollectAniItem(int themeIndex) const;

  int NumberOfCells(UITableView&) override { return static_cast<int>(m_packDatas.size()); }
  engine::Ref<UITableViewCell> CellForIndex(UITableView& tableview, int index) override;
  float HeightForIndex(UITableView& tableview, int index) override;

 protected:
  void OnCreate() override;

 private:
  bool bAnimCell = false;
  engine::TemplatePtr m_goPrefabsCell;
  engine::Ref<UITableView> m_tableView;
  std::vector<WinAnimPackData> m_packDatas;
  FIELDS(bAnimCell, m_goPrefabsCell, m_tableView)
};

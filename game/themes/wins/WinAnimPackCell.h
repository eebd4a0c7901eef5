#pragma once
#include "engine/scene/Template.h"
#include "game/framework/lists/UITableView.h"
#include "game/themes/wins/WinAnimPackData.h"

class CollectAniItem;

namespace engine {
class Text;
}  // namespace engine

// A row of the win animations: those that belong together, or the words that there will be more.
class WinAnimPackCell : public UITableViewCell {
 public:
  WinAnimPackData packData;
  bool bAnimCell = false;  // shows what the player has just got; nothing can be chosen

  void RefreshUI() override;
  float GetCellHeight(const WinAnimPackData& pack) const;
  // The nth animation's, of those that show what was collected.
  engine::Ref<CollectAniItem> GetCollectAniItem(int index) const;

 private:
  float GetGridHeight(const WinAnimPackData& pack) const;
  void ShowItem(const engine::Object& cell, const engine::Ref<UI_B::ThemeItemWinAnimation>& item) const;

  engine::Ref<engine::Object> m_spiltContainer;
  engine::Ref<engine::Text> m_txtTitle;
  engine::Ref<engine::Object> m_titleContainer;
  engine::Ref<engine::Object> m_unlockContainer;
  engine::Ref<engine::Object> m_rtGridView;
  engine::Ref<engine::Object> m_rtComingSoon;
  engine::TemplatePtr m_goPrefabsCell;
  engine::TemplatePtr m_goAnimCell;
  FIELDS(m_spiltContainer, m_txtTitle, m_titleContainer, m_unlockContainer, m_rtGridView, m_rtComingSoon,
         m_goPrefabsCell, m_goAnimCell)
};

#pragma once
#include <vector>

#include "engine/scene/Template.h"
#include "game/framework/Run.h"
#include "game/framework/lists/ScrollList.h"

namespace engine {
class Tween;
}

namespace Nubra {

// A long grid of equal items, of which only as many exist as can be seen. They change places when it scrolls, and
// whoever owns the grid fills them: the cell renderer gets an item's object and its number.
class UGridListView : public ScrollList {
 public:
  using CellRenderer = Run<const engine::Ref<engine::Object>&, int>;

  void SetCellRenderer(CellRenderer renderer) { m_CellRenderer = std::move(renderer); }
  void SetDataCount(int count);
  int GetDataCount() const { return m_count; }
  // The data has changed in place.
  void ForceUpdateList();
  // Makes its items from another template; also goes back to the top if asked to.
  void ResetBlueprint(int count, int index, bool isInit);
  // Brings the item's row to the top of the view, or as near as the list allows.
  void Jump2Index(int index, float aniTime, Run<> jumpCompleteCallback = {});

 protected:
  void ShowVisible() override;

 private:
  glm::vec2 GetStep() const { return m_itemSize + m_spacing; }
  int GetNumPerRow() const;

  std::vector<engine::TemplatePtr> m_itemBlueprint;
  int m_MaxRow = 0;           // items in a row; 0 is as many as fit
  glm::vec2 m_spacing{0, 0};  // between them
  glm::vec2 m_padding{0, 0};  // left of the first ones and above them
  std::size_t m_itemBlueprintIndex = 0;
  glm::vec2 m_itemSize{0, 0};
  int m_count = 0;
  int m_lastStartIndex = -1;  // -1: the items have to be filled again
  std::vector<engine::Ref<engine::Object>> m_lstItems;
  CellRenderer m_CellRenderer;
  engine::Ref<engine::Tween> m_jump;
  FIELDS(m_itemBlueprint, m_MaxRow, m_spacing, m_padding)
};

}  // namespace Nubra

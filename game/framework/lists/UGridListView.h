#pragma once
#include "game/framework/lists/IUListView.h"

namespace Nubra {

// Several equal items in each line, which goes from left to right, or down when the grid scrolls sideways.
class UGridListView : public IUListView {
 public:
  // Makes its items from another template; also goes back to the beginning if asked to.
  void ResetBlueprint(int count, int index, bool isInit);

 protected:
  engine::TemplatePtr GetBlueprint() const override { return m_itemBlueprint.at(m_itemBlueprintIndex); }
  int GetNumPerLine() const override;
  float GetPlaceInLine(int index) const override;

 private:
  std::vector<engine::TemplatePtr> m_itemBlueprint;
  int m_MaxRow = 0;  // items in a row, or in a column when it scrolls sideways; 0 is as many as fit
  int m_MaxCol = 0;
  std::size_t m_itemBlueprintIndex = 0;
  FIELDS(m_itemBlueprint, m_MaxRow, m_MaxCol)
};

}  // namespace Nubra

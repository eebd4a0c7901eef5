#include "game/framework/lists/UGridListView.h"

#include "engine/scene/Register.h"

namespace Nubra {

COMPONENT(UGridListView)

void UGridListView::ResetBlueprint(int count, int index, bool isInit) {
  DestroyItems();
  m_itemBlueprintIndex = static_cast<std::size_t>(index);
  if (isInit) MoveContent(0);
  SetDataCount(count);
}

int UGridListView::GetNumPerLine() const {
  const int across = 1 - GetAxis();
  const int wanted = across == 0 ? m_MaxRow : m_MaxCol;
  if (wanted > 0) return wanted;
  const float room = GetContent()->GetSize()[across] + m_spacing[across];
  return std::max(static_cast<int>(room / (GetItemSize(0)[across] + m_spacing[across])), 1);
}

float UGridListView::GetPlaceInLine(int index) const {
  const int across = 1 - GetAxis();
  return m_padding[across] +
         static_cast<float>(index % GetNumPerLine()) * (GetItemSize(index)[across] + m_spacing[across]);
}

}  // namespace Nubra

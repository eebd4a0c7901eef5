#include "game/framework/lists/UGridListView.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Register.h"

namespace Nubra {

COMPONENT(UGridListView)

void UGridListView::SetDataCount(int count) {
  m_count = std::max(count, 0);
  m_itemSize = m_itemBlueprint.at(m_itemBlueprintIndex)->GetSleeping()->GetSize();
  const int rows = (m_count + GetNumPerRow() - 1) / GetNumPerRow();
  SetContentHeight(rows > 0 ? m_padding.y + static_cast<float>(rows) * GetStep().y - m_spacing.y : 0);
  ForceUpdateList();
}

void UGridListView::ForceUpdateList() {
  m_lastStartIndex = -1;
  ShowVisible();
}

void UGridListView::ResetBlueprint(int count, int index, bool isInit) {
  for (const auto& item : std::exchange(m_lstItems, {})) item->Destroy();
  m_itemBlueprintIndex = static_cast<std::size_t>(index);
  if (isInit) GetContent()->SetAnchoredPosition(glm::vec2(GetContent()->GetAnchoredPosition().x, 0));
  SetDataCount(count);
}

int UGridListView::GetNumPerRow() const {
  if (m_MaxRow > 0) return m_MaxRow;
  return std::max(static_cast<int>((GetContent()->GetWidth() + m_spacing.x) / GetStep().x), 1);
}

void UGridListView::ShowVisible() {
  const int perRow = GetNumPerRow();
  const float offset = std::clamp(GetOffset(), 0.0f, GetMaxOffset());
  const int start = std::max(static_cast<int>((offset - m_padding.y) / GetStep().y), 0) * perRow;
  if (start == m_lastStartIndex) return;
  m_lastStartIndex = start;

  // Rows that begin or end outside the view count too.
  const int rows = static_cast<int>(GetViewHeight() / GetStep().y) + 2;
  const int shown = std::clamp(m_count - start, 0, rows * perRow);
  while (std::ssize(m_lstItems) < shown) {
    m_lstItems.push_back(m_itemBlueprint[m_itemBlueprintIndex]->Make(GetContent()));
  }
  for (int slot = 0; slot < std::ssize(m_lstItems); ++slot) {
    const auto item = m_lstItems[static_cast<std::size_t>(slot)];
    item->SetActive(slot < shown);
    if (slot >= shown) continue;
    const int index = start + slot;
    item->SetAnchors({0, 1}, {0, 1});
    item->SetPivot({0.5f, 0.5f});
    const glm::vec2 corner = m_padding + GetStep() * glm::vec2(index % perRow, index / perRow);
    item->SetAnchoredPosition((corner + m_itemSize / 2.0f) * glm::vec2(1, -1));
    m_CellRenderer(item, index);
  }
}

void UGridListView::Jump2Index(int index, float aniTime, Run<> jumpCompleteCallback) {
  if (m_jump) m_jump->Kill();
  const int row = std::max(index, 0) / GetNumPerRow();
  const float offset = std::min(static_cast<float>(row) * GetStep().y, GetMaxOffset());
  if (aniTime <= 0) {
    ScrollTo(offset);
    jumpCompleteCallback();
    return;
  }
  m_jump = engine::MoveToAnchoredY(GetContent(), offset, aniTime);
  m_jump->OnComplete(std::move(jumpCompleteCallback));
}

}  // namespace Nubra

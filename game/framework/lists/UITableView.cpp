#include "game/framework/lists/UITableView.h"

#include "engine/scene/Register.h"

COMPONENT(UITableViewCell)
COMPONENT(UITableView)

using CellRef = engine::Ref<UITableViewCell>;

void UITableView::OnStart() {
  ScrollList::OnStart();
  if (m_reloadOnStart) ReloadData();
}

void UITableView::ReloadData() {
  GetScrollView()->Stop();
  while (!m_usedCells.empty()) MoveCellOutOfSight(m_usedCells.size() - 1);
  m_tops = {0};
  const int count = Datasource && Delegate ? Datasource->NumberOfCells(*this) : 0;
  for (int i = 0; i < count; ++i) m_tops.push_back(m_tops.back() + Delegate->HeightForIndex(*this, i));
  SetContentHeight(m_tops.back());
  ShowVisible();
}

void UITableView::RefreshUI() {
  for (const CellRef& cell : std::vector(m_usedCells)) cell->RefreshUI();
}

void UITableView::OnScrolled() {
  const float offset = GetOffset();
  if (m_limitedRangeTop != -1 && offset < m_limitedRangeTop) ScrollTo(m_limitedRangeTop);
  if (m_limitedRangeBottom != -1 && offset > m_limitedRangeBottom) ScrollTo(m_limitedRangeBottom);
  ShowVisible();
  if (Delegate) Delegate->OnScrollChanged(GetContent()->GetAnchoredPosition());
}

void UITableView::ShowVisible() {
  if (GetRowCount() == 0) return;
  const float offset = std::clamp(GetOffset(), 0.0f, GetMaxOffset());
  const int from = IndexFromOffset(offset);
  const int to = IndexFromOffset(offset + GetViewHeight());
  for (std::size_t i = m_usedCells.size(); i-- > 0;) {
    if (m_usedCells[i]->index < from || m_usedCells[i]->index > to) MoveCellOutOfSight(i);
  }
  for (int i = from; i <= to; ++i) {
    if (!CellAtIndex(i)) InsertCellAtIndex(i);
  }
}

void UITableView::MoveCellOutOfSight(std::size_t place) {
  const CellRef cell = m_usedCells[place];
  m_usedCells.erase(m_usedCells.begin() + static_cast<std::ptrdiff_t>(place));
  cell->index = -1;
  cell->GetObject()->SetActive(false);
  m_unUsedCells.push_back(cell);
}

void UITableView::InsertCellAtIndex(int index) {
  const CellRef cell = Datasource->CellForIndex(*this, index);
  if (!cell) return;
  const auto object = cell->GetObject();
  cell->index = index;
  object->SetParent(GetContent(), false);
  HangFromTop(*object);
  object->SetAnchoredPosition(glm::vec2(0, -OffsetAtIndex(index)));
  object->SetActive(true);
  const auto next = std::find_if(m_usedCells.begin(), m_usedCells.end(),
                                 [index](const CellRef& shown) { return shown->index > index; });
  m_usedCells.insert(next, cell);
}

CellRef UITableView::CellAtIndex(int index) const {
  const auto at = std::find_if(m_usedCells.begin(), m_usedCells.end(),
                               [index](const CellRef& cell) { return cell->index == index; });
  return at == m_usedCells.end() ? nullptr : *at;
}

CellRef UITableView::DequeueReusableCell() {
  if (m_unUsedCells.empty()) return nullptr;
  const CellRef cell = m_unUsedCells.back();
  m_unUsedCells.pop_back();
  return cell;
}

CellRef UITableView::DequeueReusableCellWithIdentifier(std::string_view identifier) {
  const auto at = std::find_if(m_unUsedCells.begin(), m_unUsedCells.end(),
                               [identifier](const CellRef& cell) { return cell->identifier == identifier; });
  if (at == m_unUsedCells.end()) return nullptr;
  const CellRef cell = *at;
  m_unUsedCells.erase(at);
  return cell;
}

float UITableView::OffsetAtIndex(int index) const {
  return m_tops[static_cast<std::size_t>(std::clamp(index, 0, GetRowCount()))];
}

int UITableView::IndexFromOffset(float offset) const {
  const auto next = std::upper_bound(m_tops.begin(), m_tops.end(), offset);
  return std::clamp(static_cast<int>(next - m_tops.begin()) - 1, 0, std::max(GetRowCount() - 1, 0));
}

void UITableView::ScrollToIndex(int index) { ScrollTo(OffsetAtIndex(index + 1) - GetViewHeight()); }

void UITableView::SetLimitedRange(float top, float bottom) {
  m_limitedRangeTop = top;
  m_limitedRangeBottom = bottom;
}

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
  MeasureRows();
  ShowVisible();
}

void UITableView::MeasureRows() {
  std::vector<float> rows{0};
  const int count = Datasource && Delegate ? Datasource->NumberOfCells(*this) : 0;
  for (int i = 0; i < count; ++i) rows.push_back(rows.back() + Delegate->HeightForIndex(*this, i));
  if (count > 0) rows.back() += m_roomBelow;
  SetLines(std::move(rows));
}

void UITableView::RefreshUI() {
  for (const CellRef& cell : std::vector(m_usedCells)) cell->RefreshUI();
}

void UITableView::OnScrolled() {
  const float offset = GetOffset();
  if (m_limitedRangeTop != -1 && offset < m_limitedRangeTop) ScrollToOffset(m_limitedRangeTop);
  if (m_limitedRangeBottom != -1 && offset > m_limitedRangeBottom) ScrollToOffset(m_limitedRangeBottom);
  ShowVisible();
  if (Delegate) Delegate->OnScrollChanged(GetContent()->GetAnchoredPosition());
}

void UITableView::ShowVisible() {
  if (GetLineCount() == 0) return;
  const float offset = std::clamp(GetOffset(), 0.0f, MaxOffset());
  const int from = IndexFromOffset(offset);
  const int to = IndexFromOffset(offset + GetViewLength());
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
  eventCellWillDisappear.Raise(cell);
  m_unUsedCells.push_back(cell);
}

void UITableView::InsertCellAtIndex(int index) {
  const CellRef cell = Datasource->CellForIndex(*this, index);
  if (!cell) return;
  const auto object = cell->GetObject();
  cell->index = index;
  object->SetParent(GetContent(), false);
  Hang(*object, 1, 1);
  object->SetAnchoredPosition(glm::vec2(0, -OffsetAtIndex(index)));
  object->SetActive(true);
  eventCellWillAppear.Raise(cell);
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

void UITableView::ScrollToIndex(int index) {
  MeasureRows();
  ScrollToOffset(OffsetAtIndex(index + 1) - GetViewLength());
}

void UITableView::SetLImitedRange(float top, float bottom) {
  m_limitedRangeTop = top;
  m_limitedRangeBottom = bottom;
}

#include "game/framework/lists/ScrollList.h"

void ScrollList::OnStart() { GetScrollView()->Changed().Add(engine::Bind<&ScrollList::OnChanged>(this)); }

// The content moves against the way in which its lines go.
static float DirectionOf(int axis) { return axis == 1 ? 1.0f : -1.0f; }

float ScrollList::GetOffset() const { return GetContent()->GetAnchoredPosition()[GetAxis()] * DirectionOf(GetAxis()); }

float ScrollList::MaxOffset() const { return std::max(m_lines.back() - GetViewLength(), 0.0f); }

void ScrollList::MoveContent(float offset) {
  glm::vec2 place = GetContent()->GetAnchoredPosition();
  place[GetAxis()] = std::clamp(offset, 0.0f, MaxOffset()) * DirectionOf(GetAxis());
  GetContent()->SetAnchoredPosition(place);
}

void ScrollList::ScrollToOffset(float offset) {
  MoveContent(offset);
  ShowVisible();
}

float ScrollList::OffsetAtIndex(int line) const {
  return m_lines[static_cast<std::size_t>(std::clamp(line, 0, GetLineCount()))];
}

int ScrollList::IndexFromOffset(float offset) const {
  const auto next = std::upper_bound(m_lines.begin(), m_lines.end(), offset);
  return std::clamp(static_cast<int>(next - m_lines.begin()) - 1, 0, std::max(GetLineCount() - 1, 0));
}

void ScrollList::SetLines(std::vector<float> lines, bool inTheMiddle) {
  const float offset = GetOffset();
  const int axis = GetAxis();
  m_lines = std::move(lines);
  const bool isShort = MaxOffset() == 0;
  Hang(*GetContent(), axis, inTheMiddle && isShort ? 0.5f : static_cast<float>(axis));
  glm::vec2 size = GetContent()->GetSizeDelta();
  size[axis] = m_lines.back();
  GetContent()->SetSizeDelta(size);
  MoveContent(offset);
}

void ScrollList::Hang(engine::Object& object, int axis, float end) {
  glm::vec2 low = object.GetAnchorMin();
  glm::vec2 high = object.GetAnchorMax();
  glm::vec2 pivot = object.GetPivot();
  low[axis] = high[axis] = pivot[axis] = end;
  object.SetAnchors(low, high);
  object.SetPivot(pivot);
}

#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/controls/ScrollView.h"

// What the lists share: they lie beside a scroll view, whose content they fill with no more than can be seen. Its lines
// follow each other from the top: rows, or columns from the left when the view scrolls sideways.
class ScrollList : public engine::Component {
 public:
  // How far the list is scrolled, in canvas units: 0 shows its beginning.
  float GetOffset() const;
  float MaxOffset() const;  // 0 for a list that is shorter than its view
  void ScrollToOffset(float offset);

  engine::Ref<engine::ScrollView> GetScrollView() const { return Get<engine::ScrollView>(); }
  engine::Ref<engine::Object> GetContent() const { return GetScrollView()->GetContent(); }

  // Where a line begins, and which line lies at such a place.
  float OffsetAtIndex(int line) const;
  int IndexFromOffset(float offset) const;

 protected:
  void OnStart() override;

  // Along which the list scrolls: 0 is x, 1 is y.
  int GetAxis() const { return GetScrollView()->IsVertical() ? 1 : 0; }
  float GetViewLength() const { return GetContent()->GetParent()->GetSize()[GetAxis()]; }
  int GetLineCount() const { return static_cast<int>(m_lines.size()) - 1; }

  // Where each line begins, and where the last one ends. A list that has become shorter comes back into view; one that
  // is shorter than its view can lie in the middle.
  void SetLines(std::vector<float> lines, bool inTheMiddle = false);
  // As near to an offset as the list goes, without filling it.
  void MoveContent(float offset);
  // Ties an object to a place between its parent's lower or left end, 0, and the other one, 1.
  static void Hang(engine::Object& object, int axis, float end);

  // The list moved, by whomever. Not when it only pulls at its ends.
  virtual void ShowVisible() = 0;
  virtual void OnScrolled() { ShowVisible(); }

 private:
  void OnChanged(glm::vec2) { OnScrolled(); }

  std::vector<float> m_lines{0};
};

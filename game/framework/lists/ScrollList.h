#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/ScrollView.h"

// What the lists share: they lie beside a scroll view, whose content they hang from its top edge and fill with no more
// than can be seen.
class ScrollList : public engine::Component {
 public:
  // How far the list is scrolled down, in canvas units: 0 shows its top.
  float GetOffset() const;
  float GetMaxOffset() const;  // 0 for a list that is shorter than its view
  void ScrollTo(float offset);
  float GetViewHeight() const { return GetContent()->GetParent()->GetHeight(); }

 protected:
  void OnStart() override;

  engine::Ref<engine::ScrollView> GetScrollView() const { return Get<engine::ScrollView>(); }
  engine::Ref<engine::Object> GetContent() const { return GetScrollView()->GetContent(); }
  // Also brings a list that has become shorter back into view.
  void SetContentHeight(float height);
  // Puts an object's upper edge at its parent's, or keeps it there when either grows.
  static void HangFromTop(engine::Object& object);

  // The list moved, by whomever. Not when it only pulls at its ends.
  virtual void ShowVisible() = 0;
  virtual void OnScrolled() { ShowVisible(); }

 private:
  void OnChanged(glm::vec2) { OnScrolled(); }
};

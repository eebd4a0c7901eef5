#include "game/framework/lists/ScrollList.h"

void ScrollList::OnStart() { GetScrollView()->Changed().Add(engine::Bind<&ScrollList::OnChanged>(this)); }

float ScrollList::GetOffset() const { return GetContent()->GetAnchoredPosition().y; }

float ScrollList::GetMaxOffset() const { return std::max(GetContent()->GetHeight() - GetViewHeight(), 0.0f); }

void ScrollList::ScrollTo(float offset) {
  const auto content = GetContent();
  content->SetAnchoredPosition(glm::vec2(content->GetAnchoredPosition().x, std::clamp(offset, 0.0f, GetMaxOffset())));
  ShowVisible();
}

void ScrollList::HangFromTop(engine::Object& object) {
  object.SetAnchors({object.GetAnchorMin().x, 1}, {object.GetAnchorMax().x, 1});
  object.SetPivot({object.GetPivot().x, 1});
}

void ScrollList::SetContentHeight(float height) {
  const auto content = GetContent();
  const float offset = GetOffset();
  HangFromTop(*content);
  content->SetSizeDelta({content->GetSizeDelta().x, height});
  content->SetAnchoredPosition(glm::vec2(content->GetAnchoredPosition().x, std::clamp(offset, 0.0f, GetMaxOffset())));
}

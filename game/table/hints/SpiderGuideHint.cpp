#include "game/table/hints/SpiderGuideHint.h"

#include "engine/scene/Register.h"

COMPONENT(SpiderGuideHint)

void SpiderGuideHint::SetVisible(bool visible) {
  m_visible = visible;
  if (!visible) {
    GetObject()->SetActive(false);
    follow = nullptr;
  } else if (follow) {
    SetPosition();
    GetObject()->SetActive(true);
  }
}

void SpiderGuideHint::SetPosition() {
  if (!m_visible || !follow) return;
  const auto position = follow->GetPosition();
  if (GetObject()->GetPosition() != position) GetObject()->SetPosition(position);
}

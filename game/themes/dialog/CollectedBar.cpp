#include "game/themes/dialog/CollectedBar.h"

#include "engine/scene/Register.h"
#include "engine/ui/Text.h"

namespace UI_B {

COMPONENT(CollectedBar)

void CollectedBar::Show(int owned, int total) {
  m_progressText->SetText(std::to_string(owned) + "/" + std::to_string(total));
  const float part = static_cast<float>(owned) / static_cast<float>(total);
  m_progressImage->SetSize({part * m_fullWidth, m_progressImage->GetHeight()});
}

}  // namespace UI_B

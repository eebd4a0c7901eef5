#include "game/spare/animations/FrameAnimation.h"

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"
#include "engine/ui/Image.h"

COMPONENT(FrameAnimation)

void FrameAnimation::OnStart() {
  m_image = Get<engine::Image>();
  Show(0);
}

void FrameAnimation::OnFrame() {
  if (times <= 0 && times != -1) {
    if (m_frameNO != 0) Show(0);
    return;
  }
  m_timer += engine::Clock::DeltaTime();
  if (m_timer < interval || sprites.empty()) return;
  m_timer = 0;
  Show((m_frameNO + 1) % sprites.size());
  if (m_frameNO == 0 && times > 0) --times;
}

void FrameAnimation::Show(std::size_t frame) {
  m_frameNO = frame;
  if (frame < sprites.size()) m_image->SetSprite(sprites[frame]);
}

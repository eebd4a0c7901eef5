#include "game/spare/motion/Move2d.h"

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"

COMPONENT(Move2d)

static constexpr float kSamePlace = 0.00001f;

void Move2d::OnStart() { m_units = (to - glm::vec2(GetObject()->GetLocalPosition())) / duration; }

void Move2d::OnFrame() {
  if (m_stopped) return;
  const glm::vec3 place = GetObject()->GetLocalPosition();
  m_delta += engine::Clock::DeltaTime();
  if (m_delta > duration - kSamePlace) {
    m_stopped = true;
    GetObject()->SetLocalPosition({to, place.z});
    Destroy();
  } else {
    GetObject()->SetLocalPosition(place + glm::vec3(m_units * engine::Clock::DeltaTime(), 0));
  }
}

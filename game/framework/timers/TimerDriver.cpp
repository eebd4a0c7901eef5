#include "game/framework/timers/TimerDriver.h"

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"
#include "game/framework/timers/Timer.h"

namespace Nubra {

COMPONENT(TimerDriver)

void TimerDriver::OnFrame() { Timer::S()->UpdateMgr(engine::Clock::DeltaTime()); }

}  // namespace Nubra

#include "engine/scene/Component.h"

#include "engine/scene/Lifecycle.h"
#include "engine/scene/Schedule.h"

namespace engine {

void Component::SetEnabled(bool enabled) {
  if (m_enabled == enabled) return;
  m_enabled = enabled;
  if (m_object) Lifecycle::Refresh(*this);
}

bool Component::IsActiveAndEnabled() const { return m_enabled && m_object && m_object->IsActiveInScene(); }

void Component::Destroy() { Lifecycle::Mark(*this); }

int Component::StartRoutine(Routine routine) { return Schedule::Start(*this, std::move(routine)); }
void Component::StopRoutine(int id) { Schedule::Stop(*this, id); }
void Component::StopAllRoutines() { Schedule::EndRoutines(*this); }

void Component::CallLater(Callback<> call, float delay, float repeat) {
  Schedule::Add(*this, std::move(call), delay, repeat);
}
void Component::CancelCall(const Callback<>& call) { Schedule::Cancel(*this, call); }
void Component::CancelCalls() { Schedule::CancelAll(*this); }

}  // namespace engine

#include "engine/scene/Schedule.h"

#include "engine/core/Clock.h"
#include "engine/core/Guard.h"
#include "engine/scene/Component.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/World.h"

namespace engine {

// Frames of a tenth that add up to three tenths must reach a wait of 0.3.
static constexpr double kTolerance = 1e-5;

namespace {
struct Running {
  int id = 0;
  Ref<Component> owner;
  Keep memory;  // a step that is running may be its owner's last
  Routine routine;
  double due = 0;
  std::int64_t since = 0;  // the frame of its last step
  bool stepping = false;
  bool ended = false;

  void End() {
    ended = true;
    if (!stepping) routine = Routine();
  }
  void Step() {
    stepping = true;
    bool goesOn = false;
    Guard("a routine", [&] { goesOn = routine.Step(); });
    stepping = false;
    if (!goesOn || ended || !owner || !owner->GetObject()->IsActiveInScene()) return End();
    since = Clock::FrameCount();
    const WaitFor& wait = routine.GetWait();
    due = wait.seconds + (wait.kind == WaitFor::Kind::RealSeconds ? Clock::RealTime() : Clock::GameTime());
  }
  bool IsDue() {
    if (since >= Clock::FrameCount()) return false;
    const WaitFor& wait = routine.GetWait();
    switch (wait.kind) {
      case WaitFor::Kind::GameSeconds:
        return Clock::GameTime() >= due - kTolerance;
      case WaitFor::Kind::RealSeconds:
        return Clock::RealTime() >= due - kTolerance;
      case WaitFor::Kind::Condition: {
        bool met = false;
        if (!Guard("a routine's condition", [&] { met = wait.condition(); })) End();
        return met;
      }
      case WaitFor::Kind::NextFrame:
      case WaitFor::Kind::EndOfFrame:
        break;
    }
    return true;
  }
};

struct Delayed {
  Ref<Component> owner;
  Callback<> call;
  double due = 0;
  float repeat = 0;
  std::int64_t since = 0;
};
}  // namespace

static std::vector<std::unique_ptr<Running>> s_routines;
static std::vector<Delayed> s_calls;
static int s_lastId = 0;

int Schedule::Start(Component& owner, Routine routine) {
  if (!routine || !owner.IsAlive()) return 0;
  owner.m_hasCalls = true;
  auto& running = *s_routines.emplace_back(std::make_unique<Running>());
  const int id = running.id = ++s_lastId;
  running.owner = &owner;
  running.memory = Keep(&owner);
  running.routine = std::move(routine);
  running.Step();
  return id;
}

void Schedule::Stop(const Component& owner, int id) {
  for (const auto& running : s_routines) {
    if (running->id == id && running->owner.Get() == &owner) return running->End();
  }
}

void Schedule::EndRoutines(const Component& owner) {
  if (!owner.m_hasCalls) return;
  for (std::size_t i = 0; i < s_routines.size(); ++i) {
    if (s_routines[i]->owner.Get() == &owner) s_routines[i]->End();
  }
}

void Schedule::Add(Component& owner, Callback<> call, float delay, float repeat) {
  if (!call || !owner.IsAlive()) return;
  owner.m_hasCalls = true;
  s_calls.push_back({&owner, std::move(call), Clock::GameTime() + delay, repeat, Clock::FrameCount()});
}

// A cancelled call leaves the list after the frame's calls: they may be running.
void Schedule::Cancel(const Component& owner, const Callback<>& call) {
  for (auto& delayed : s_calls) {
    if (delayed.owner.Get() == &owner && delayed.call == call) delayed.owner = nullptr;
  }
}

void Schedule::CancelAll(const Component& owner) {
  if (!owner.m_hasCalls) return;
  for (auto& delayed : s_calls) {
    if (delayed.owner.Get() == &owner) delayed.owner = nullptr;
  }
}

void Schedule::EndAll(const Component& owner) {
  EndRoutines(owner);
  CancelAll(owner);
}

void Schedule::Clear() {
  s_routines.clear();
  s_calls.clear();
}

// In a pause the game's time stands still, but not for the phone's objects: what they wait for comes nearer.
void Schedule::GoOnInPause() {
  const auto isAwake = [](const Ref<Component>& owner) { return owner && Lifecycle::IsAwake(*owner->GetObject()); };
  for (const auto& running : s_routines) {
    if (isAwake(running->owner) && !running->ended && running->routine.GetWait().kind == WaitFor::Kind::GameSeconds) {
      running->due -= Clock::DeltaTime();
    }
  }
  for (auto& delayed : s_calls) {
    if (isAwake(delayed.owner)) delayed.due -= Clock::DeltaTime();
  }
}

// What one long frame skips comes in order of time; what is asked for meanwhile waits for the next frame.
void Schedule::RunCalls() {
  if (World::IsPaused()) GoOnInPause();
  const double now = Clock::GameTime() + kTolerance;
  for (;;) {
    Delayed* next = nullptr;
    for (auto& delayed : s_calls) {
      if (!delayed.owner || delayed.due > now || delayed.since >= Clock::FrameCount()) continue;
      if (!Lifecycle::IsAwake(*delayed.owner->GetObject())) continue;
      if (!next || delayed.due < next->due) next = &delayed;
    }
    if (!next) break;
    const Callback<> call = next->call;
    if (next->repeat > 0) {
      next->due += next->repeat;
    } else {
      next->owner = nullptr;
    }
    Guard("a delayed call", [&] { call(); });
  }
  std::erase_if(s_calls, [](const Delayed& delayed) { return !delayed.owner; });
}

void Schedule::Run(bool endOfFrame) {
  const std::size_t count = s_routines.size();
  for (std::size_t i = 0; i < count; ++i) {
    Running& running = *s_routines[i];
    if (running.ended || running.stepping) continue;
    if (!running.owner) {
      running.End();
      continue;
    }
    if ((running.routine.GetWait().kind == WaitFor::Kind::EndOfFrame) != endOfFrame) continue;
    if (!Lifecycle::IsAwake(*running.owner->GetObject())) continue;
    if (endOfFrame || running.IsDue()) running.Step();
  }
  if (!endOfFrame) return;
  std::erase_if(s_routines, [](const auto& running) { return running->ended && !running->stepping; });
}

}  // namespace engine

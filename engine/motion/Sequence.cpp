#include "engine/motion/Tweens.h"

namespace engine {

static constexpr double kRounding = 1e-9;

Ref<Sequence> Sequence::Make() {
  const auto made = MakeOwned<Sequence>();
  made->m_ease = Ease::Linear;
  Tweens::Add(made);
  return made;
}

void Sequence::Add(Step step) {
  m_lastAt = step.at;
  m_end = std::max(m_end, step.GetEnd());
  const auto at = std::upper_bound(m_steps.begin(), m_steps.end(), step.at,
                                   [](double time, const Step& each) { return time < each.at; });
  m_steps.insert(at, std::move(step));
}

Sequence* Sequence::Add(double at, const Ref<Tween>& tween) {
  if (auto taken = Tweens::Take(tween)) Add({at, std::move(taken), {}});
  return this;
}

Sequence* Sequence::Append(const Ref<Tween>& tween) { return Add(m_end, tween); }
Sequence* Sequence::Join(const Ref<Tween>& tween) { return Add(m_lastAt, tween); }
Sequence* Sequence::Insert(float at, const Ref<Tween>& tween) { return Add(at, tween); }
Sequence* Sequence::AppendInterval(float seconds) {
  m_lastAt = m_end;
  m_end += seconds;
  return this;
}
Sequence* Sequence::AppendCallback(Callback<> callback) {
  Add({m_end, nullptr, std::move(callback)});
  return this;
}
Sequence* Sequence::InsertCallback(float at, Callback<> callback) {
  Add({at, nullptr, std::move(callback)});
  return this;
}

double Sequence::GetDuration() const {
  double end = m_end;
  for (const Step& step : m_steps) end = std::max(end, step.GetEnd());  // their delays may have changed
  return end;
}

Ref<Target> Sequence::GetTarget() const {
  for (const Step& step : m_steps) {
    if (!step.tween) continue;
    if (auto target = step.tween->GetTarget()) return target;
  }
  return nullptr;
}

// When nothing is left of all that it moves.
bool Sequence::IsGone() const {
  const auto moves = [](const Step& step) { return static_cast<bool>(step.tween); };
  return !GetTarget() && std::any_of(m_steps.begin(), m_steps.end(), moves);
}

void Sequence::GoTo(double time) {
  const double length = GetDuration();
  while (!IsOver()) {
    double part = time - m_loop * length;
    if (part > length - kRounding) part = length;
    const double eased = m_ease == Ease::Linear || part == length
                             ? part
                             : length * engine::Apply(m_ease, static_cast<float>(part / length));
    const bool back = m_loopKind == LoopKind::BackAndForth && m_loop % 2 == 1;
    if (back) {
      Place(length - eased);
    } else {
      RunSteps(eased);
    }
    const bool isLast = m_loops >= 0 && m_loop + 1 >= m_loops;
    if (part < length || isLast || length <= 0) return;
    ++m_loop;
    if (m_loopKind == LoopKind::Restart || back) RewindSteps();
  }
}

// Stops wherever a step begins or ends, so that each finds what those before it have left.
void Sequence::RunSteps(double time) {
  while (!IsOver()) {
    double next = time;
    for (const Step& step : m_steps) {
      if (step.done) continue;
      const double begin = step.tween ? step.at + step.tween->m_delay : step.at;
      if (begin > m_at) next = std::min(next, begin);
      if (step.GetEnd() > m_at) next = std::min(next, step.GetEnd());
    }
    m_at = next;
    RunDue(next);
    if (next >= time) return;
  }
}

// Callbacks may add steps, and kill any of them or the whole.
void Sequence::RunDue(double time) {
  for (std::size_t i = 0; i < m_steps.size() && !IsOver(); ++i) {
    if (m_steps[i].done || m_steps[i].at > time) continue;
    if (const Owned<Tween> tween = m_steps[i].tween) {
      if (!tween->RunTo(time - m_steps[i].at)) m_steps[i].done = true;
    } else {
      m_steps[i].done = true;
      Call(Callback<>(m_steps[i].call));
    }
  }
}

// Steps may move the same thing: those still to come go back to their start, the last one first, and then each that has
// begun by this time has its say.
void Sequence::Place(double time) {
  const auto place = [time](const Step& step) {
    Tween* tween = step.tween.Get();
    if (!tween || !tween->m_begun || tween->IsGone()) return;
    tween->Place(std::clamp(time - step.at - tween->m_delay, 0.0, tween->GetEnd() - tween->m_delay));
  };
  const auto next = std::find_if(m_steps.begin(), m_steps.end(), [time](const Step& step) { return step.at > time; });
  std::for_each(m_steps.rbegin(), std::make_reverse_iterator(next), place);
  std::for_each(m_steps.begin(), next, place);
}

void Sequence::RewindSteps() {
  Place(0);
  m_at = -1;
  for (Step& step : m_steps) {
    step.done = false;
    if (step.tween) step.tween->Rewind();
  }
}

void Sequence::Rewind() {
  Tween::Rewind();
  m_loop = 0;
  RewindSteps();
}

void Sequence::KillIfNamed(std::string_view id, bool complete) {
  for (std::size_t i = 0; i < m_steps.size(); ++i) {
    if (const Owned<Tween> tween = m_steps[i].tween) tween->KillIfNamed(id, complete);
  }
  Tween::KillIfNamed(id, complete);
}

}  // namespace engine

#include "engine/motion/Tween.h"

#include <numbers>

#include "engine/core/Guard.h"
#include "engine/core/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Component.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace engine {

// Frames of a tenth that add up to three tenths end a tween of 0.3.
static constexpr double kTolerance = 1e-5;

Tween::Tween() = default;

Tween* Tween::SetDelay(float seconds) {
  m_delay = seconds;
  return this;
}
Tween* Tween::SetEase(Ease ease) {
  m_ease = ease;
  return this;
}
Tween* Tween::SetLoops(int count, LoopKind kind) {
  m_loops = count;
  m_loopKind = kind;
  return this;
}
Tween* Tween::SetId(std::string id) {
  m_id = std::move(id);
  return this;
}
Tween* Tween::OnStart(Callback<> callback) {
  m_onStart = std::move(callback);
  return this;
}
Tween* Tween::OnComplete(Callback<> callback) {
  m_onComplete = std::move(callback);
  return this;
}
Tween* Tween::SetRealTime() {
  m_realTime = true;
  m_madeAt = Tweens::Now(*this);
  return this;
}

void Tween::Call(const Callback<>& callback) const {
  if (callback) Guard("a tween's callback", [&] { callback(); });
}

double Tween::GetEnd() const {
  if (m_loops < 0) return std::numeric_limits<double>::infinity();
  return m_delay + GetDuration() * m_loops;
}

void Tween::Kill(bool complete) {
  if (m_killed) return;
  if (complete && !m_ended) {
    if (std::exchange(m_completing, true)) return;  // asked once more on the way there
    // One that loops for ever ends with the loop that is running.
    if (m_loops < 0) m_loops = m_loop + 1;
    RunTo(GetEnd());
  }
  m_killed = true;
  EndLife();
}

void Tween::KillIfNamed(std::string_view id, bool complete) {
  if (m_id == id) Kill(complete);
}

void Tween::Rewind() { m_ended = false; }

bool Tween::RunTo(double time) {
  time -= m_delay;
  if (IsOver()) return false;
  if (time < -kTolerance) return true;
  if (IsGone()) return false;
  if (!std::exchange(m_started, true)) {
    Call(m_onStart);
    if (IsOver()) return false;
  }
  if (!std::exchange(m_begun, true)) Begin();
  const double end = GetEnd() - m_delay;
  const bool ends = time >= end - kTolerance;
  GoTo(ends ? end : std::max(time, 0.0));
  if (IsOver()) return false;
  if (!ends) return true;
  m_ended = true;
  Call(m_onComplete);
  return false;
}

void Tween::Place(double time) {
  const double duration = GetDuration();
  const bool ends = m_loops >= 0 && time >= duration * m_loops;
  m_loop = ends || duration <= 0 ? std::max(m_loops - 1, 0) : static_cast<int>(time / duration);
  const float part = ends || duration <= 0 ? 1.0f : static_cast<float>(time / duration - m_loop);
  const bool back = m_loopKind == LoopKind::BackAndForth && m_loop % 2 == 1;
  Apply(engine::Apply(m_ease, back ? 1 - part : part));
}

// --- What can be moved

static float Mix(float a, float b, float way) { return a + (b - a) * way; }
static glm::vec2 Mix(glm::vec2 a, glm::vec2 b, float way) { return a + (b - a) * way; }
static glm::vec3 Mix(glm::vec3 a, glm::vec3 b, float way) { return a + (b - a) * way; }
static glm::quat Mix(const glm::quat& a, const glm::quat& b, float way) { return glm::slerp(a, b, way); }
static Color Mix(Color a, Color b, float way) {
  return {Mix(a.r, b.r, way), Mix(a.g, b.g, way), Mix(a.b, b.b, way), Mix(a.a, b.a, way)};
}

namespace {

// Any property with a way to read it and one to set it.
template <class T, class V>
class PropertyTween final : public Tween {
 public:
  using Get = V (*)(const T&);
  using Set = void (*)(T&, V);

  PropertyTween(const Ref<T>& target, Get get, Set set, V to, float seconds)
      : m_target(target), m_get(get), m_set(set), m_to(to) {
    m_duration = seconds;
  }

 private:
  void Begin() override { m_from = m_get(*m_target); }
  void Apply(float way) override { m_set(*m_target, way == 1 ? m_to : way == 0 ? m_from : Mix(m_from, m_to, way)); }
  Ref<Target> GetTarget() const override { return m_target; }

  Ref<T> m_target;
  Get m_get;
  Set m_set;
  V m_from{};
  V m_to;
};

class CountTween final : public Tween {
 public:
  CountTween(const Ref<Component>& owner, float from, float to, float seconds, Callback<float> apply)
      : m_owner(owner), m_from(from), m_to(to), m_apply(std::move(apply)) {
    m_duration = seconds;
  }

 private:
  void Begin() override {}
  void Apply(float way) override { m_apply(way == 1 ? m_to : Mix(m_from, m_to, way)); }
  Ref<Target> GetTarget() const override { return m_owner; }

  Ref<Component> m_owner;
  float m_from;
  float m_to;
  Callback<float> m_apply;
};

class PathTween final : public Tween {
 public:
  using Get = glm::vec3 (Object::*)() const;
  using Set = void (Object::*)(glm::vec3);

  PathTween(const Ref<Object>& object, Get get, Set set, std::vector<glm::vec3> points, float seconds)
      : m_object(object), m_get(get), m_set(set), m_points(std::move(points)) {
    m_duration = seconds;
  }

 private:
  void Begin() override {
    m_points.insert(m_points.begin(), (m_object.Get()->*m_get)());
    m_lengths.assign(1, 0);
    for (std::size_t i = 1; i < m_points.size(); ++i) {
      m_lengths.push_back(m_lengths.back() + glm::distance(m_points[i - 1], m_points[i]));
    }
  }
  void Apply(float way) override {
    const float length = m_lengths.back() * std::clamp(way, 0.0f, 1.0f);
    const auto next = std::upper_bound(m_lengths.begin(), m_lengths.end(), length);
    glm::vec3 point = m_points.back();
    if (next != m_lengths.end() && next != m_lengths.begin()) {
      const auto i = static_cast<std::size_t>(next - m_lengths.begin());
      point = Mix(m_points[i - 1], m_points[i], (length - m_lengths[i - 1]) / (m_lengths[i] - m_lengths[i - 1]));
    }
    (m_object.Get()->*m_set)(point);
  }
  Ref<Target> GetTarget() const override { return m_object; }

  Ref<Object> m_object;
  Get m_get;
  Set m_set;
  std::vector<glm::vec3> m_points;
  std::vector<float> m_lengths;  // of the way to each point
};

// Swings about where it was, less and less. A punch swings along one line, a shake along a new one each time.
class SwingTween final : public Tween {
 public:
  using Get = glm::vec3 (*)(const Object&);
  using Set = void (*)(Object&, glm::vec3);

  SwingTween(const Ref<Object>& object, Get get, Set set, glm::vec3 amount, bool shakes, float seconds, int swings)
      : m_object(object), m_get(get), m_set(set), m_amount(amount), m_shakes(shakes), m_swings(std::max(swings, 1)) {
    m_duration = seconds;
  }

 private:
  void Begin() override { m_from = m_get(*m_object); }
  void Apply(float way) override {
    if (way <= 0 || way >= 1) return m_set(*m_object, m_from);
    const float swing = way * static_cast<float>(m_swings);
    if (m_shakes && static_cast<int>(swing) != m_swing) {
      m_swing = static_cast<int>(swing);
      const float angle = Random::Range(0.0f, 2 * std::numbers::pi_v<float>);
      m_line = {std::cos(angle), std::sin(angle), 1};
    }
    m_set(*m_object, m_from + m_amount * m_line * (std::sin(swing * std::numbers::pi_v<float>) * (1 - way)));
  }
  Ref<Target> GetTarget() const override { return m_object; }

  Ref<Object> m_object;
  Get m_get;
  Set m_set;
  glm::vec3 m_amount;
  glm::vec3 m_from{0, 0, 0};
  glm::vec3 m_line{1, 1, 1};
  bool m_shakes;
  int m_swings;
  int m_swing = -1;
};

}  // namespace

template <class T, class V>
static Ref<Tween> Move(const Ref<T>& target, std::type_identity_t<V> (*get)(const T&),
                       void (*set)(T&, std::type_identity_t<V>), V to, float seconds) {
  return Tweens::Add(MakeOwned<PropertyTween<T, V>>(target, get, set, to, seconds));
}

static glm::vec3 GetPlace(const Object& object) { return object.GetLocalPosition(); }
static void SetPlace(Object& object, glm::vec3 position) { object.SetLocalPosition(position); }
static glm::vec3 GetScale(const Object& object) { return object.GetLocalScale(); }
static void SetScale(Object& object, glm::vec3 scale) { object.SetLocalScale(scale); }
static glm::vec3 GetAngles(const Object& object) { return object.GetLocalAngles(); }
static void SetAngles(Object& object, glm::vec3 degrees) { object.SetLocalAngles(degrees); }

// One axis alone, so that another tween can move the other.
template <int axis>
static Ref<Tween> MoveLocalAxis(const Ref<Object>& object, float to, float seconds) {
  return Move(
      object, +[](const Object& o) { return o.GetLocalPosition()[axis]; },
      +[](Object& o, float value) {
        glm::vec3 position = o.GetLocalPosition();
        position[axis] = value;
        o.SetLocalPosition(position);
      },
      to, seconds);
}
template <int axis>
static Ref<Tween> MoveAnchoredAxis(const Ref<Object>& object, float to, float seconds) {
  return Move(
      object, +[](const Object& o) { return o.GetAnchoredPosition()[axis]; },
      +[](Object& o, float value) {
        glm::vec2 position = o.GetAnchoredPosition();
        position[axis] = value;
        o.SetAnchoredPosition(position);
      },
      to, seconds);
}

Ref<Tween> MoveTo(const Ref<Object>& object, glm::vec3 position, float seconds) {
  return Move(
      object, +[](const Object& o) { return o.GetPosition(); }, +[](Object& o, glm::vec3 p) { o.SetPosition(p); },
      position, seconds);
}
Ref<Tween> MoveToLocal(const Ref<Object>& object, glm::vec3 position, float seconds) {
  return Move(object, &GetPlace, &SetPlace, position, seconds);
}
Ref<Tween> MoveToLocalX(const Ref<Object>& object, float x, float seconds) {
  return MoveLocalAxis<0>(object, x, seconds);
}
Ref<Tween> MoveToLocalY(const Ref<Object>& object, float y, float seconds) {
  return MoveLocalAxis<1>(object, y, seconds);
}
Ref<Tween> MoveToAnchored(const Ref<Object>& object, glm::vec2 position, float seconds) {
  return Move(
      object, +[](const Object& o) { return o.GetAnchoredPosition(); },
      +[](Object& o, glm::vec2 p) { o.SetAnchoredPosition(p); }, position, seconds);
}
Ref<Tween> MoveToAnchoredX(const Ref<Object>& object, float x, float seconds) {
  return MoveAnchoredAxis<0>(object, x, seconds);
}
Ref<Tween> MoveToAnchoredY(const Ref<Object>& object, float y, float seconds) {
  return MoveAnchoredAxis<1>(object, y, seconds);
}
Ref<Tween> MoveAlong(const Ref<Object>& object, std::vector<glm::vec3> points, float seconds) {
  return Tweens::Add(
      MakeOwned<PathTween>(object, &Object::GetPosition, &Object::SetPosition, std::move(points), seconds));
}
Ref<Tween> MoveAlongLocal(const Ref<Object>& object, std::vector<glm::vec3> points, float seconds) {
  return Tweens::Add(
      MakeOwned<PathTween>(object, &Object::GetLocalPosition, &Object::SetLocalPosition, std::move(points), seconds));
}
Ref<Tween> RotateTo(const Ref<Object>& object, const glm::quat& rotation, float seconds) {
  return Move(
      object, +[](const Object& o) { return o.GetRotation(); }, +[](Object& o, glm::quat r) { o.SetRotation(r); },
      rotation, seconds);
}
Ref<Tween> RotateToLocal(const Ref<Object>& object, const glm::quat& rotation, float seconds) {
  return Move(
      object, +[](const Object& o) { return o.GetLocalRotation(); },
      +[](Object& o, glm::quat r) { o.SetLocalRotation(r); }, rotation, seconds);
}
Ref<Tween> RotateToAngles(const Ref<Object>& object, glm::vec3 localDegrees, float seconds) {
  return Move(object, &GetAngles, &SetAngles, localDegrees, seconds);
}
Ref<Tween> ScaleTo(const Ref<Object>& object, glm::vec3 scale, float seconds) {
  return Move(object, &GetScale, &SetScale, scale, seconds);
}
Ref<Tween> ResizeTo(const Ref<Object>& object, glm::vec2 sizeDelta, float seconds) {
  return Move(
      object, +[](const Object& o) { return o.GetSizeDelta(); }, +[](Object& o, glm::vec2 s) { o.SetSizeDelta(s); },
      sizeDelta, seconds);
}
Ref<Tween> ColorTo(const Ref<Graphic>& graphic, Color color, float seconds) {
  return Move(
      graphic, +[](const Graphic& g) { return g.GetColor(); }, +[](Graphic& g, Color c) { g.SetColor(c); }, color,
      seconds);
}
Ref<Tween> FadeTo(const Ref<Graphic>& graphic, float alpha, float seconds) {
  return Move(
      graphic, +[](const Graphic& g) { return g.GetAlpha(); }, +[](Graphic& g, float a) { g.SetAlpha(a); }, alpha,
      seconds);
}
Ref<Tween> FadeTo(const Ref<Group>& group, float alpha, float seconds) {
  return Move(
      group, +[](const Group& g) { return g.GetAlpha(); }, +[](Group& g, float a) { g.SetAlpha(a); }, alpha, seconds);
}
Ref<Tween> FillTo(const Ref<Image>& image, float amount, float seconds) {
  return Move(
      image, +[](const Image& i) { return i.GetFill(); }, +[](Image& i, float f) { i.SetFill(f); }, amount, seconds);
}
Ref<Tween> Count(const Ref<Component>& owner, float from, float to, float seconds, Callback<float> apply) {
  return Tweens::Add(MakeOwned<CountTween>(owner, from, to, seconds, std::move(apply)));
}
Ref<Tween> PunchScale(const Ref<Object>& object, glm::vec3 amount, float seconds, int swings) {
  return Tweens::Add(MakeOwned<SwingTween>(object, &GetScale, &SetScale, amount, false, seconds, swings));
}
Ref<Tween> PunchRotation(const Ref<Object>& object, glm::vec3 degrees, float seconds, int swings) {
  return Tweens::Add(MakeOwned<SwingTween>(object, &GetAngles, &SetAngles, degrees, false, seconds, swings));
}
Ref<Tween> ShakePosition(const Ref<Object>& object, float strength, float seconds, int swings) {
  const glm::vec3 amount{strength, strength, 0};
  return Tweens::Add(MakeOwned<SwingTween>(object, &GetPlace, &SetPlace, amount, true, seconds, swings));
}
Ref<Tween> ShakeScale(const Ref<Object>& object, float strength, float seconds, int swings) {
  const glm::vec3 amount{strength, strength, 0};
  return Tweens::Add(MakeOwned<SwingTween>(object, &GetScale, &SetScale, amount, true, seconds, swings));
}

}  // namespace engine

#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Shapes.h"
#include "engine/motion/Ease.h"

namespace engine {

class Component;
class Graphic;
class Group;
class Image;
class Object;

enum class LoopKind { Restart, BackAndForth };

// A motion from where something is when the motion begins (after its delay) to a given value, in game time. The engine
// owns running tweens; a handle is empty once its tween has ended or was killed. A tween whose object is gone ends
// without a word.
//
//   MoveTo(card, place, 0.3f)->SetDelay(0.1f)->SetEase(Ease::OutBack)->OnComplete(Bind<&Table::Landed>(this));
class Tween : public Target {
 public:
  Tween* SetDelay(float seconds);
  Tween* SetEase(Ease ease);  // OutQuad unless set
  // How often it runs in all; -1 is for ever. Back and forth counts each way as one.
  Tween* SetLoops(int count, LoopKind kind = LoopKind::Restart);
  Tween* SetId(std::string id);
  Tween* SetId(int id) { return SetId(std::to_string(id)); }
  Tween* SetRealTime();                    // whatever the game's time does
  Tween* OnStart(Callback<> callback);     // when the delay is over
  Tween* OnComplete(Callback<> callback);  // not when killed

  // Stops where it is, or jumps to the end and reports it. Legal in every callback, its own included.
  void Kill(bool complete = false);
  static void KillById(std::string_view id, bool complete = false);
  static void KillById(int id, bool complete = false) { KillById(std::to_string(id), complete); }
  // All that move an object, or a component; the steps of sequences go on.
  static void KillOf(const Ref<Target>& target, bool complete = false);

 protected:
  friend class Sequence;
  friend class Tweens;
  Tween();

  // Notes where the motion starts.
  virtual void Begin() = 0;
  // Puts the thing to a place from 0 to 1 of the way.
  virtual void Apply(float way) = 0;
  virtual double GetDuration() const { return m_duration; }
  // What it moves; none for what moves nothing itself.
  virtual Ref<Target> GetTarget() const = 0;
  virtual bool IsGone() const { return !GetTarget(); }
  // To a time since its delay: forwards with all that happens on the way, or to any place without it.
  virtual void GoTo(double time) { Place(time); }
  virtual void Place(double time);
  virtual void KillIfNamed(std::string_view id, bool complete);
  virtual void Rewind();
  bool IsOver() const { return m_killed || m_ended; }

  float m_duration = 0;
  Ease m_ease = Ease::OutQuad;
  int m_loops = 1;
  LoopKind m_loopKind = LoopKind::Restart;
  int m_loop = 0;  // the one that is running

 private:
  // To a time since its making. False when it has ended.
  bool RunTo(double time);
  double GetEnd() const;
  void Call(const Callback<>& callback) const;

  float m_delay = 0;
  double m_madeAt = 0;
  bool m_realTime = false;
  bool m_inSequence = false;
  bool m_started = false;     // has told so
  bool m_begun = false;       // has noted where it starts
  bool m_completing = false;  // on its way to the end
  bool m_ended = false;
  bool m_killed = false;
  std::string m_id;
  Callback<> m_onStart;
  Callback<> m_onComplete;
};

// Tweens, pauses and calls on one time line. What one long frame skips runs in order of time. Its own ease is linear
// unless set.
class Sequence final : public Tween {
 public:
  static Ref<Sequence> Make();

  Sequence* Append(const Ref<Tween>& tween);  // after all so far
  Sequence* Join(const Ref<Tween>& tween);    // together with the last appended
  Sequence* Insert(float at, const Ref<Tween>& tween);
  Sequence* AppendInterval(float seconds);
  Sequence* AppendCallback(Callback<> callback);
  Sequence* InsertCallback(float at, Callback<> callback);

 private:
  friend class Tween;
  struct Step {
    double at = 0;
    Owned<Tween> tween;  // or a call
    Callback<> call;
    bool done = false;

    double GetEnd() const { return tween ? at + tween->GetEnd() : at; }
  };

  void Begin() override {}
  void Apply(float) override {}
  double GetDuration() const override;
  Ref<Target> GetTarget() const override;
  bool IsGone() const override;
  void GoTo(double time) override;
  void Place(double time) override;
  void KillIfNamed(std::string_view id, bool complete) override;
  void Rewind() override;
  void Add(Step step);
  Sequence* Add(double at, const Ref<Tween>& tween);
  void RunSteps(double time);
  void RunDue(double time);
  void RewindSteps();

  std::vector<Step> m_steps;  // in order of time
  double m_end = 0;           // with the intervals
  double m_lastAt = 0;        // of what was appended last
  double m_at = -1;           // in the loop that is running
};

// World and local positions, also single axes; several can move one object at once.
Ref<Tween> MoveTo(const Ref<Object>& object, glm::vec3 position, float seconds);
Ref<Tween> MoveToLocal(const Ref<Object>& object, glm::vec3 position, float seconds);
Ref<Tween> MoveToLocalX(const Ref<Object>& object, float x, float seconds);
Ref<Tween> MoveToLocalY(const Ref<Object>& object, float y, float seconds);
Ref<Tween> MoveToAnchored(const Ref<Object>& object, glm::vec2 position, float seconds);
Ref<Tween> MoveToAnchoredX(const Ref<Object>& object, float x, float seconds);
Ref<Tween> MoveToAnchoredY(const Ref<Object>& object, float y, float seconds);
// Straight lines from where it is through all points, at an even speed.
Ref<Tween> MoveAlong(const Ref<Object>& object, std::vector<glm::vec3> points, float seconds);
Ref<Tween> MoveAlongLocal(const Ref<Object>& object, std::vector<glm::vec3> points, float seconds);
// A quaternion takes the shortest way; angles in degrees run as they are, starting from those last set.
Ref<Tween> RotateTo(const Ref<Object>& object, const glm::quat& rotation, float seconds);
Ref<Tween> RotateToLocal(const Ref<Object>& object, const glm::quat& rotation, float seconds);
Ref<Tween> RotateToAngles(const Ref<Object>& object, glm::vec3 localDegrees, float seconds);
Ref<Tween> ScaleTo(const Ref<Object>& object, glm::vec3 scale, float seconds);
Ref<Tween> ResizeTo(const Ref<Object>& object, glm::vec2 sizeDelta, float seconds);
Ref<Tween> ColorTo(const Ref<Graphic>& graphic, Color color, float seconds);
Ref<Tween> FadeTo(const Ref<Graphic>& graphic, float alpha, float seconds);
Ref<Tween> FadeTo(const Ref<Group>& group, float alpha, float seconds);
Ref<Tween> FillTo(const Ref<Image>& image, float amount, float seconds);
// Any number; ends with its owner.
Ref<Tween> Count(const Ref<Component>& owner, float from, float to, float seconds, Callback<float> apply);
// Out by the given amount and back to where it was, swinging.
Ref<Tween> PunchScale(const Ref<Object>& object, glm::vec3 amount, float seconds, int swings = 10);
Ref<Tween> PunchRotation(const Ref<Object>& object, glm::vec3 degrees, float seconds, int swings = 10);
Ref<Tween> ShakePosition(const Ref<Object>& object, float strength, float seconds, int swings = 10);
Ref<Tween> ShakeScale(const Ref<Object>& object, float strength, float seconds, int swings = 10);

}  // namespace engine

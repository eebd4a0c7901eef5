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
  Tween* OnStart(Callback<> callback);     // when the delay is over
  Tween* OnComplete(Callback<> callback);  // not when killed

  // Stops where it is, or jumps to the end and reports it.
  void Kill(bool complete = false);
  static void KillById(std::string_view id, bool complete = false);

 protected:
  friend class Sequence;
  friend class Tweens;
  // Puts the thing to a place from 0 to 1 of the way; the first call notes where it starts. False when it is gone.
  virtual bool Apply(float way) = 0;
  virtual void Begin() {}
  virtual float GetDuration() const { return m_duration; }

  float m_duration = 0;
  float m_delay = 0;
  float m_time = 0;
  int m_loops = 1;
  LoopKind m_loopKind = LoopKind::Restart;
  Ease m_ease = Ease::OutQuad;
  bool m_begun = false;
  bool m_inSequence = false;
  std::string m_id;
  Callback<> m_onStart;
  Callback<> m_onComplete;
};

// Tweens, pauses and calls on one time line. What one long frame skips runs in order of time.
class Sequence : public Tween {
 public:
  static Ref<Sequence> Make();

  Sequence* Append(const Ref<Tween>& tween);  // after all so far
  Sequence* Join(const Ref<Tween>& tween);    // together with the last appended
  Sequence* Insert(float at, const Ref<Tween>& tween);
  Sequence* AppendInterval(float seconds);
  Sequence* AppendCallback(Callback<> callback);
  Sequence* InsertCallback(float at, Callback<> callback);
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
Ref<Tween> PunchPosition(const Ref<Object>& object, glm::vec3 amount, float seconds, int swings = 10);
Ref<Tween> ShakePosition(const Ref<Object>& object, float strength, float seconds, int swings = 10);
Ref<Tween> ShakeRotation(const Ref<Object>& object, float degrees, float seconds, int swings = 10);

}  // namespace engine

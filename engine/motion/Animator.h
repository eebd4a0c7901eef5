#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace engine {

// Key-framed motion of an object and those below it, by their paths; a clip asset of a bundle. A clip can also call a
// method of the object's components at a time.
class Clip;
using ClipPtr = std::shared_ptr<const Clip>;

ClipPtr LoadClip(std::string_view name);  // "anims/WinFan": clip WinFan of the bundle anims; none when it is missing
float GetLength(const Clip& clip);        // seconds
const std::string& GetName(const Clip& clip);
std::vector<std::string> GetCalls(const Clip& clip);  // the methods that it calls, in their order

// Plays states, each of which shows a clip; a clip can be replaced by another under its name. Switched on, or with its
// object activated, it plays its first state unless told otherwise; switched off alone it stays frozen and later goes
// on.
class Animator : public Component {
 public:
  // From its start or from a time in seconds. An unknown state does nothing.
  void Play(std::string_view state, float time = 0);
  void SetTrigger(std::string_view trigger);  // goes to the state that a transition names
  void Replace(std::string_view clipName, ClipPtr with);
  void ClearReplaced();

  bool HasStates() const { return !m_state.empty(); }
  const std::string& GetState() const;
  // 1 when the state has played to its end; goes on counting when it loops.
  float GetNormalizedTime() const;
  // The clips of all states, in their order.
  std::vector<ClipPtr> GetClips() const;
  // A clip that doesn't loop has come to its end: the state's name.
  Event<const std::string&>& Ended() { return m_ended; }

  // A part of the frame.
  static void RunAll();

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void CheckTemplate(bool isPart) const override;

 private:
  struct State {
    std::string name;
    ClipPtr clip;
    std::string slot;  // under which the clip can be replaced; its own name unless set
    std::string next;  // the state that follows when the clip has ended
    FIELDS(name, clip, slot, next)
  };
  struct Transition {
    std::string on;    // the trigger
    std::string from;  // any state unless set
    std::string to;
    FIELDS(on, from, to)
  };

  const State* Find(std::string_view state) const;
  ClipPtr ClipOf(const State& state) const;
  void Run(float seconds);
  void Show(const Clip& clip, double time);
  bool CallBetween(const Clip& clip, double from, double to);
  void BindTargets(const Clip& clip);

  // A template writes one element for each of these.
  std::vector<State> m_state;
  std::vector<Transition> m_transition;
  bool m_realTime = false;  // goes on while game time stands still
  std::vector<std::pair<std::string, ClipPtr>> m_replaced;

  const State* m_playing = nullptr;
  double m_time = 0;
  double m_calledTo = -1;              // calls up to this time have been made
  bool m_fresh = false;                // its first frame shows the start
  int m_plays = 0;                     // counts, so that a callback that plays something is noticed
  std::vector<Ref<Object>> m_targets;  // one for each track
  std::vector<glm::vec4> m_here;       // and its value when the clip was begun
  Event<const std::string&> m_ended;
  FIELDS(m_state, m_transition, m_realTime)
};

}  // namespace engine

#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace engine {

// Key-framed motion of an object and those below it, by their paths; a clip asset of a bundle. A clip can also call a
// method of the object's components at a time.
class Clip;
using ClipPtr = std::shared_ptr<const Clip>;

ClipPtr LoadClip(std::string_view name);  // "anims/WinFan": clip WinFan of the bundle anims; none when it is missing
float GetLength(const Clip& clip);        // seconds

// Plays states, each of which shows a clip; a clip can be replaced by another under its name.
class Animator : public Component {
 public:
  // From its start or from a time in seconds. An unknown state does nothing.
  void Play(std::string_view state, float time = 0);
  void SetTrigger(std::string_view trigger);  // goes to the state that a transition names
  void Replace(std::string_view clipName, ClipPtr with);
  void ClearReplaced();

  bool HasStates() const;
  const std::string& GetState() const;
  // 1 when the state has played to its end; goes on counting when it loops.
  float GetNormalizedTime() const;
  void SetSpeed(float speed);
};

}  // namespace engine

#pragma once
#include "game/framework/singletons/TMonoSingleton.h"

namespace Nubra {

// Runs the timers once a frame. The program asks for it once, before the first scene.
class TimerDriver : public TMonoSingleton<TimerDriver> {
 public:
  static constexpr std::string_view kAbsolutePath = "[Tools]/Timer";

 protected:
  void OnFrame() override;
};

}  // namespace Nubra

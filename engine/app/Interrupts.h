#pragma once

namespace engine {

// What the system does to the program from outside, besides what SDL reports: it closes its terminal, takes its display
// away, or stops it for a while.
class Interrupts {
 public:
  // From now on, for a program whose window is open.
  static void Listen();

  // The terminal or the display is gone: time to save and go.
  static bool IsEndNear();
  // Nothing can be shown any more.
  static bool IsDisplayGone();
  // Whether the process was stopped and went on since the last call.
  static bool WasStopped();
};

}  // namespace engine

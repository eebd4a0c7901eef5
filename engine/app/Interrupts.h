#pragma once

namespace engine {

// What the system does to the program from outside, besides what SDL reports: it closes its terminal, stops it for a
// while, or takes its display away. Then nothing can be drawn any more: the game hears that it ends, and is saved.
class Interrupts {
 public:
  // From now on, for a program whose window is open.
  static void Listen();

  // The terminal is gone: time to go.
  static bool IsHungUp();
  // Whether the process was stopped and went on since the last call.
  static bool WasStopped();
};

}  // namespace engine

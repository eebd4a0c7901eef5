#pragma once
#include <cstdint>

#include "engine/core/Event.h"

namespace engine {

// How much memory the program takes, in bytes.
struct Memory {
  std::int64_t reserved = 0;   // from the system
  std::int64_t unused = 0;     // of it, kept for later
  std::int64_t allocated = 0;  // the rest
  std::int64_t device = 0;     // all that the computer has

  static Memory Measure();
  // Before all else: lets the textures of software drivers lie in large pages, which the system hands out many times
  // faster than small ones.
  static void MakeRoom();
  // What was freed, to the system.
  static void GiveBack();
  // The system is about to run out. Linux doesn't tell, so only tests raise it.
  static inline Event<> eventLow;
};

}  // namespace engine

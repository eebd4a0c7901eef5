#pragma once
#include <string>

#include "engine/core/Ref.h"

class LMPlinthMessenger;

// The start of everything that talks to the phone.
class Platform {
 public:
  // Hears the phone's messages; made when it is first asked for. None when the program is about to end and there was
  // none yet.
  static engine::Ref<LMPlinthMessenger> PlinthMessenger();

  // Once a run: whoever comes first sets isInited, and the other one leaves out all that belongs to the start.
  static void Init(const std::string& packageName);
  static inline bool isInited = false;

  static bool IsNoADs();  // adverts were bought off
};

#pragma once
#include <string>

#include "phone/calls/NativeCalls.h"

namespace phone {

// The game's one ear for the phone.
inline void Tell(const std::string& message, const std::string& text = {}) {
  MessageQueue::Send({"PlinthMessenger", message, text});
}
// At once, while something of the phone's covers the game.
inline void TellCovered(const std::string& message, const std::string& text) {
  MessageQueue::Hand({"PlinthMessenger", message, text});
}

}  // namespace phone

#pragma once
#include <type_traits>

#include "engine/core/Event.h"

namespace Nubra {

// Adds a listener that is heard once, however often this is called. He removes himself when he has heard enough.
template <class... Args>
void HearOnce(engine::Event<Args...>& event, const std::type_identity_t<engine::Callback<Args...>>& listener) {
  event.Remove(listener);
  event.Add(listener);
}

}  // namespace Nubra

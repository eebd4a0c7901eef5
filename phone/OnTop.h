#pragma once
#include <string_view>

#include "engine/scene/Object.h"

namespace phone {

// Something of the phone's own, above all that is the game's: it outlives scenes and goes on while the game is paused.
// Throws Error when there is no such template.
engine::Ref<engine::Object> ShowOnTop(std::string_view templateName);
// It ends at once; its picture fades.
void TakeAway(const engine::Ref<engine::Object>& object);

}  // namespace phone

#include "engine/ui/Mask.h"

#include "engine/scene/Register.h"
#include "engine/scene/World.h"

namespace engine {

COMPONENT(Mask)

void Mask::OnEnable() { World::MarkChanged(); }
void Mask::OnDisable() { World::MarkChanged(); }

}  // namespace engine

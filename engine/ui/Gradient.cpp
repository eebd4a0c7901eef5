#include "engine/ui/Gradient.h"

#include "engine/scene/Register.h"
#include "engine/scene/World.h"

namespace engine {

COMPONENT(Gradient)

void Gradient::SetKeys(std::vector<ColorKey> keys) {
  if (keys == m_keys) return;
  m_keys = std::move(keys);
  World::MarkChanged();
}

void Gradient::OnEnable() { World::MarkChanged(); }
void Gradient::OnDisable() { World::MarkChanged(); }

}  // namespace engine

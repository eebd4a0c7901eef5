#include "engine/ui/Graphic.h"

#include "engine/scene/World.h"

namespace engine {

void Graphic::SetColor(Color color) {
  if (color == m_color) return;
  m_color = color;
  MarkChanged();
}

void Graphic::OnEnable() { MarkChanged(); }
void Graphic::OnDisable() { MarkChanged(); }
void Graphic::MarkChanged() { World::MarkChanged(); }

}  // namespace engine

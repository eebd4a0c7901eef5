#include "engine/draw/ModelPart.h"

#include "engine/scene/Register.h"
#include "engine/scene/World.h"

namespace engine {

COMPONENT(ModelPart)

const std::vector<ModelPart::Material>& ModelPart::GetMaterials() const {
  if (m_materials.empty() && m_sprite) {
    m_materials.push_back({m_sprite->texture, m_sprite->area.min, m_sprite->area.size, m_color});
  }
  return m_materials;
}

void ModelPart::SetMaterials(std::vector<Material> materials) {
  m_materials = std::move(materials);
  World::MarkChanged();
}

void ModelPart::OnEnable() { World::MarkChanged(); }
void ModelPart::OnDisable() { World::MarkChanged(); }

}  // namespace engine

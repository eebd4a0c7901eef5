#include "engine/draw/ModelPart.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Register.h"
#include "engine/scene/World.h"

namespace engine {

COMPONENT(ModelPart)

namespace {
struct Seen {
  const ModelPart* part;
  glm::mat4 toPixels;
  float depth;
};
}  // namespace

static void FindSeen(const Object& root, const glm::mat4& worldToPixels, std::vector<Seen>& all) {
  for (const auto& part : root.GetAllBelow<ModelPart>()) {
    if (!part->IsActiveAndEnabled()) continue;
    const Rect rect = part->GetObject()->GetRect();
    const glm::vec2 max = rect.Max();
    const glm::mat4 toPixels = worldToPixels * part->GetObject()->GetWorldMatrix();
    const auto at = [&](float x, float y) {
      const glm::vec4 point = toPixels * glm::vec4(x, y, 0, 1);
      return glm::vec3(point.x, point.y, point.w);
    };
    // Which side is seen: the sign of the area that the corners run around, without a division by w.
    const float turn = glm::determinant(glm::mat3(at(rect.min.x, rect.min.y), at(rect.min.x, max.y), at(max.x, max.y)));
    if (turn == 0 || (turn > 0 && !part->ShowsBothSides())) continue;
    all.push_back({part.Get(), toPixels, (toPixels * glm::vec4(rect.Center(), 0, 1)).z});
  }
}

void ModelPart::DrawAll(DrawList& list, const Camera& camera) {
  static std::vector<Seen> all;
  all.clear();
  const PixelRect screen = list.GetClip();
  const glm::mat4 worldToPixels = camera.ToPixels({screen.right, screen.top});
  if (camera.GetRoot()) {
    FindSeen(*camera.GetRoot(), worldToPixels, all);
  } else {
    for (const auto& root : World::GetRoots()) FindSeen(*root, worldToPixels, all);
  }
  std::sort(all.begin(), all.end(), [](const Seen& a, const Seen& b) { return a.depth > b.depth; });
  list.SetAlpha(1);
  list.SetLight(1);
  list.SetGradient(nullptr, {});
  for (const Seen& seen : all) {
    list.SetPlace(seen.toPixels);
    for (const auto& material : seen.part->GetMaterials()) {
      if (!material.texture) continue;
      list.Add(*material.texture, {material.offset, material.scale}, seen.part->GetObject()->GetRect(), material.color);
    }
  }
}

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

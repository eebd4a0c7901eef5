#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera;
class DrawList;

// A rigid, flat part of a 3D model: its object's rectangle, in world units, with a texture on it. A model is a template
// of such parts, moved by an Animator. A camera whose root is above them draws them, the far ones first; no canvas
// does. Parts that cross each other don't show it: the one whose middle is nearer lies on top.
//
// A part looks towards the player's side of it (its -z) and is unseen from behind, so a card is two parts, back to
// back.
class ModelPart : public Component {
 public:
  struct Material {
    TexturePtr texture;
    // The cut of the texture that is shown: its lower left corner and its size, from 0 to 1.
    glm::vec2 offset{0, 0};
    glm::vec2 scale{1, 1};
    Color color;
  };

  // Drawn one over the other.
  const std::vector<Material>& GetMaterials() const;
  void SetMaterials(std::vector<Material> materials);
  bool ShowsBothSides() const { return m_bothSides; }

  // --- For the engine.
  static void DrawAll(DrawList& list, const Camera& camera);

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  SpritePtr m_sprite;  // its first material, in a template
  Color m_color;
  bool m_bothSides = false;
  mutable std::vector<Material> m_materials;
  FIELDS(m_sprite, m_color, m_bothSides)
};

}  // namespace engine

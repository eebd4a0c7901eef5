#pragma once
#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Shapes.h"
#include "engine/draw/pictures/Texture.h"

namespace engine {

struct Sprite;
using SpritePtr = std::shared_ptr<const Sprite>;

// A picture of a bundle: a part of one of its pages.
struct Sprite {
  std::string name;
  TexturePtr texture;
  Rect area;                     // in the texture
  glm::vec2 size{0, 0};          // in canvas units
  glm::vec4 border{0, 0, 0, 0};  // left, bottom, right, top, in canvas units: what slicing leaves unstretched
  bool opaque = false;           // no pixel between the borders lets anything through

  // "ui/panel" is the sprite panel of the bundle ui. None, without an error, when it is missing.
  static SpritePtr Load(std::string_view name);
  static SpritePtr Load(std::string_view bundle, std::string_view asset);
  // The whole of a texture, at one unit a pixel.
  static SpritePtr Of(TexturePtr texture);
};

}  // namespace engine

#pragma once
#include <string>

#include "engine/ui/Image.h"
#include "game/framework/atlas/AtlasHold.h"

namespace Plexa {

// An image that shows its sprite through the shared pages of an atlas, once it has a name there. Images that share a
// name share the picture.
class DynamicImage : public engine::Image {
 public:
  explicit DynamicImage(std::string fixedName = {}) : m_fixedName(std::move(fixedName)) {}

  // Another one, by its own name and that of its bundle.
  void SetImage(engine::SpritePtr sprite, const std::string& abName);
  // Shows it as its bundle has it, from now on.
  void RemoveImage(bool clearRange = true);

 protected:
  void OnCreate() override;

 private:
  void Place(const std::string& name);

  std::string m_fixedName;
  engine::SpritePtr m_defaultSprite;  // as its bundle has it
  AtlasHold m_hold;
  FIELDS(m_fixedName, m_defaultSprite)
};

class DynamicClick : public DynamicImage {
 public:
  DynamicClick() : DynamicImage("click") {}
};

class DynamicDisable : public DynamicImage {};

}  // namespace Plexa

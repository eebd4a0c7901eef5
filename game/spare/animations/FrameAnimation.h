#pragma once
#include <vector>

#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

// Shows pictures one after another on its object's image.
class FrameAnimation : public engine::Component {
 public:
  std::vector<engine::SpritePtr> sprites;
  float interval = 0.1f;  // seconds a picture
  int times = 0;          // rounds; -1 is without end

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  void Show(std::size_t frame);

  engine::Ref<engine::Image> m_image;
  float m_timer = 0;
  std::size_t m_frameNO = 0;
  FIELDS(sprites, interval, times)
};

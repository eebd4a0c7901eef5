#pragma once
#include <string>

#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace UI_B {

// Something that was won pops up and flies to where it is kept. All places are the world's; without one to begin at, it
// is above the middle.
class NotificationBgEffect : public engine::Component {
 public:
  // The thing itself, which is gone at the end; on a plate, if it needs a ground.
  static void Show(const engine::Ref<engine::Object>& tr, bool isShowBg, glm::vec3 startPos, glm::vec3 endPos,
                   engine::Callback<> callBack);
  // A picture with a number.
  static void Show(const std::string& str, engine::SpritePtr sprite, glm::vec3 startPos, glm::vec3 endPos,
                   engine::Callback<> callBack, const engine::Color& color = {});

 private:
  static engine::Ref<NotificationBgEffect> Open();
  void Fly(glm::vec3 startPos, glm::vec3 endPos, engine::Callback<> callBack);

  engine::Ref<engine::Text> m_textNum;
  engine::Ref<engine::Image> m_imageTarget;
  engine::Ref<engine::Object> m_trBgk;  // all that flies
  engine::Ref<engine::Object> m_goBgk;  // picture and number
  engine::Ref<engine::Object> m_rtBg;   // the plate
  float m_offsetY = 120;
  FIELDS(m_textNum, m_imageTarget, m_trBgk, m_goBgk, m_rtBg, m_offsetY)
};

}  // namespace UI_B

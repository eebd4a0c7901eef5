#pragma once
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace UI_B {

// A copy of a picture, with a number: comes out of it to the middle of the screen and fades, or appears there and flies
// into it.
class NotificationEffect : public engine::Component {
 public:
  // So wide it is in the middle.
  static void Show(bool isIn, const std::string& num, const engine::Ref<engine::Image>& targetImage, float scaleW,
                   engine::Callback<> callBack);

 private:
  void ComeOut(glm::vec3 from, float scale, const engine::Callback<>& end);
  void FlyIn(glm::vec3 to, float scale, const engine::Callback<>& end);

  engine::Ref<engine::Text> m_textNum;
  engine::Ref<engine::Image> m_imageTarget;
  float m_offsetY = 120;
  FIELDS(m_textNum, m_imageTarget, m_offsetY)
};

}  // namespace UI_B

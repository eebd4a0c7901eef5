#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace UI_B {

// Frames a second, in a corner of the screen, while the test switch "Fps" is on.
class FPSDisplay : public engine::Component {
 public:
  // "60 fps (16.7 ms)"
  static std::string Format(float secondsPerFrame);

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  engine::Ref<engine::Text> m_text;
  float deltaTime = 0;  // of the last frames, the latest counting most
  FIELDS(m_text)
};

}  // namespace UI_B

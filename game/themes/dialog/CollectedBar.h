#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace UI_B {

// How much of a kind the player has.
class CollectedBar : public engine::Component {
 public:
  void Show(int owned, int total);

 private:
  engine::Ref<engine::Object> m_progressImage;
  engine::Ref<engine::Text> m_progressText;
  float m_fullWidth = 475;
  FIELDS(m_progressImage, m_progressText, m_fullWidth)
};

}  // namespace UI_B

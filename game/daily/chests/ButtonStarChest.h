#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine

namespace UI_B {

// The star chest, as full as it is.
class ButtonStarChest : public engine::Component {
 protected:
  void OnStart() override { ReloadProgress(); }

 private:
  void ReloadProgress();
  void Open();

  engine::Ref<engine::Object> m_goCollectingInfo;
  engine::Ref<engine::Object> m_goFullInfo;
  engine::Ref<engine::Slider> m_silderProgress;
  engine::Ref<engine::Text> m_textStarInfo;
  FIELDS(m_goCollectingInfo, m_goFullInfo, m_silderProgress, m_textStarInfo)
  METHODS(Open)
};

}  // namespace UI_B

#pragma once
#include "engine/scene/Component.h"

// Lets a rectangle bounce about its anchored place without end.
class MoveLoopRect : public engine::Component {
 public:
  engine::Ref<engine::Object> rectTrans;
  float velocityX = 0;  // a second; an axis without any stands still
  float offsetX = 0;    // to either side
  float velocityY = 0;
  float offsetY = 0;

 protected:
  void OnStart() override { m_oriPos = rectTrans->GetAnchoredPosition(); }
  void OnFrame() override;

 private:
  glm::vec2 m_oriPos{0, 0};
  FIELDS(rectTrans, velocityX, offsetX, velocityY, offsetY)
};

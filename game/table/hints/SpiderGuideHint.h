#pragma once
#include "engine/scene/Component.h"

// The frame of the first game's guide: it lies over the cards to move, and stays on the card that it follows.
class SpiderGuideHint : public engine::Component {
 public:
  // Without anything to follow it stays hidden.
  void SetVisible(bool visible);

  engine::Ref<engine::Object> follow;

 protected:
  void OnLateFrame() override { SetPosition(); }

 private:
  void SetPosition();

  bool m_visible = false;
};

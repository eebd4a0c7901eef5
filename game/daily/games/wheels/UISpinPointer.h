#pragma once
#include "engine/scene/Component.h"

namespace UI_B {

class WheelFace;

// The pointer above a wheel. Each peg that passes knocks it aside, and it swings back.
class UISpinPointer : public engine::Component {
 public:
  engine::Callback<> knocked;  // by each peg

 protected:
  void OnFrame() override;

 private:
  void Knock();

  engine::Ref<WheelFace> m_wheel;
  float m_rotationSpeed = 100;  // degrees a second, on its way back
  bool m_bCollision = false;    // is being knocked aside
  int m_passed = 0;             // pegs, of one turn
  FIELDS(m_wheel, m_rotationSpeed)
};

}  // namespace UI_B

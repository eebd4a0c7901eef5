#pragma once
#include "engine/scene/Component.h"

// Turns its object once about the y axis.
class FlipAction : public engine::Component {
 public:
  void SetFlipInfo(float aFlipTime, float aTargetAngleY, bool aRestore, bool aIsLocal);

  float flipTime = 1;
  float targetAngleY = 0;  // degrees
  bool restore = true;     // jumps back at the end
  bool isLocal = true;

 protected:
  void OnStart() override { SetFlipInfo(flipTime, targetAngleY, restore, isLocal); }
  void OnFrame() override;

 private:
  float GetAngle() const;
  void SetAngle(float degrees);

  float m_initAngleY = 0;
  float m_angleY = 0;  // a rotation alone doesn't tell 180 from -180
  float m_flipSpeed = 0;
  bool m_canFlip = true;
  FIELDS(flipTime, targetAngleY, restore, isLocal)
};

#pragma once
#include "engine/scene/Component.h"

// Lets its object grow and shrink between its own size and another.
class ScaleAction : public engine::Component {
 public:
  void SetScaleInfo(float aScaleTime, float aScaleTo, int aTimes, bool aRestore, bool aIsScaleX, bool aIsScaleY);

  float scaleTime = 1;  // seconds one way
  float scaleTo = 1.5f;
  int times = 0;        // ways; -1 is without end
  bool restore = true;  // the first size, at the end
  bool isScaleX = true;
  bool isScaleY = true;

 protected:
  void OnStart() override { SetScaleInfo(scaleTime, scaleTo, times, restore, isScaleX, isScaleY); }
  void OnFrame() override;

 private:
  float GetScale() const;

  float m_initScale = 1;
  float m_scaleSpeed = 0;
  FIELDS(scaleTime, scaleTo, times, restore, isScaleX, isScaleY)
};

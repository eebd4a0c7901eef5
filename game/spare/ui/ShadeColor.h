#pragma once
#include "engine/core/Shapes.h"
#include "engine/scene/Component.h"

// Colours what lies on its object from the bottom to the top. The scale moves the whole of it: at 0.5 the top colour
// begins in the middle.
class ShadeColor : public engine::Component {
 protected:
  void OnCreate() override;

 private:
  engine::Color m_topColor;
  engine::Color m_buttomColor;
  float m_colorScale = 0;
  FIELDS(m_topColor, m_buttomColor, m_colorScale)
};

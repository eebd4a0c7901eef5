#pragma once
#include "engine/scene/Component.h"

namespace engine {

class DrawList;

// Something that can be seen, and touched unless it lets touches through. Without a canvas above it, it is neither.
class Graphic : public Component {
 public:
  const Color& GetColor() const { return m_color; }
  void SetColor(Color color);
  float GetAlpha() const { return m_color.a; }
  void SetAlpha(float alpha) { SetColor(m_color.WithAlpha(alpha)); }
  bool TakesTouches() const { return m_touch; }
  void SetTakesTouches(bool takes) { m_touch = takes; }

  // Adds what it looks like, in its own units, around its pivot.
  virtual void Draw(DrawList& list) = 0;

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void MarkChanged();

  Color m_color;
  bool m_touch = true;
  FIELDS(m_color, m_touch)
};

}  // namespace engine

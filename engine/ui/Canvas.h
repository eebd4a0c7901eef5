#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/SortingLayer.h"

namespace engine {

class Camera;

// What lies below it is drawn, in the order of the tree, as one sheet among the others: by layer, then by order, then
// the later opened in front. An outermost canvas stands before its camera and fills the screen, a canvas unit being a
// pixel of the game's screen; one inside another can take an order of its own.
class Canvas : public Component {
 public:
  SortingLayer GetLayer() const { return m_layer; }
  int GetOrder() const { return m_order; }
  void SetSorting(SortingLayer layer, int order);
  Ref<Camera> GetCamera() const;  // the main one unless set
  // Whether anything on it can be touched.
  void SetTouchable(bool touchable);
  bool IsTouchable() const { return m_touchable; }

  static Ref<Canvas> Of(const Object& object);  // the nearest at or above it; none is legal

 private:
  SortingLayer m_layer = SortingLayer::Default;
  int m_order = 0;
  bool m_ownOrder = false;
  bool m_touchable = true;
  Ref<Camera> m_camera;
  FIELDS(m_layer, m_order, m_ownOrder, m_touchable, m_camera)
};

// Fits a design of a reference size to the screen by its width (0) or its height (1).
class CanvasScaler : public Component {
 public:
  glm::vec2 GetReferenceSize() const { return m_reference; }
  void SetReferenceSize(glm::vec2 size);
  float GetMatch() const { return m_match; }
  void SetMatch(float match);

 private:
  glm::vec2 m_reference{1080, 1920};
  float m_match = 0;
  FIELDS(m_reference, m_match)
};

// Fades, or switches off for touches, everything below it.
class Group : public Component {
 public:
  float GetAlpha() const { return m_alpha; }
  void SetAlpha(float alpha);
  bool IsTouchable() const { return m_touchable; }
  void SetTouchable(bool touchable) { m_touchable = touchable; }

 private:
  float m_alpha = 1;
  bool m_touchable = true;
  FIELDS(m_alpha, m_touchable)
};

}  // namespace engine

#pragma once
#include "engine/scene/Component.h"

namespace engine {

class CanvasScaler;

// Another place for its object, which it has while the design that it belongs to is in another form (see CanvasScaler).
// In a template it is written inside the object and like the object's own place; what it leaves out is as there.
//
//   <Object name="Tools" anchor="bottom" size="1080 210"><Wide anchor="right" size="200 600"/>
//
// What code moves has no second place: give one to the object above or below it.
class SecondPlace : public Component {
 public:
  struct Place {
    glm::vec2 anchorMin;
    glm::vec2 anchorMax;
    glm::vec2 pivot;
    glm::vec2 position;
    glm::vec2 sizeDelta;

    static Place Of(const Object& object);
    void Give(Object& object) const;
  };

  const Place& GetPlace() const { return m_other; }
  void SetPlace(const Place& place) { m_other = place; }
  // Unless there is a second scale, the object's own is left to whoever makes it pop up and away.
  void SetScale(glm::vec3 scale);
  // --- For the engine.
  virtual bool IsMeantFor(const CanvasScaler& design) const = 0;
  void Take(bool isTaken);

 protected:
  void OnCreate() override;

 private:
  // Those that aren't in use.
  Place m_other{};
  glm::vec3 m_otherScale{1, 1, 1};
  bool m_scales = false;
  bool m_isTaken = false;
  FIELDS(m_other, m_otherScale, m_scales, m_isTaken)
};

class Wide : public SecondPlace {
 public:
  bool IsMeantFor(const CanvasScaler& design) const override;
};

class Low : public SecondPlace {
 public:
  bool IsMeantFor(const CanvasScaler& design) const override;
};

}  // namespace engine

#pragma once
#include "engine/core/Values.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}

namespace UI_B {

// The goals of the day, at hand on the table: a third of the ring for each that is done.
class ButtonDaily : public engine::Component {
 public:
  static inline engine::Ref<ButtonDaily> S;  // the one that was shown last

  glm::vec3 GetWorldPos() const { return m_trCheck->GetPosition(); }
  // Notices that something has arrived.
  void Animation(float endScale);

 protected:
  void OnEnable() override { S = this; }
  void OnStart() override;

 private:
  void UpdateUI(int = 0, const engine::Values& = {});
  void Open();

  engine::Ref<engine::Image> m_imageProgressBar;
  engine::Ref<engine::Object> m_trCheck;
  FIELDS(m_imageProgressBar, m_trCheck)
  METHODS(Open)
};

}  // namespace UI_B

#pragma once
#include "engine/scene/Component.h"

namespace UI_B {

// Begins the next deal. Stars that were won fly to its own.
class ButtonPlay : public engine::Component {
 public:
  static engine::Ref<ButtonPlay> S() { return s_instance; }

  glm::vec3 GetPositionOfStar() const { return m_imageStar->GetPosition(); }
  void ShowStarAnimated();
  void HideStar() { m_imageStar->SetActive(false); }

 protected:
  void OnCreate() override { s_instance = this; }
  void OnStart() override;
  void OnDestroy() override;

 private:
  void Play();

  static inline engine::Ref<ButtonPlay> s_instance;
  engine::Ref<engine::Object> m_imageStar;
  FIELDS(m_imageStar)
};

}  // namespace UI_B

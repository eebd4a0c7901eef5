#pragma once
#include "engine/scene/Component.h"

namespace UI_B {

// Begins the next deal. Stars that were won fly to its own.
class ButtonPlay : public engine::Component {
 public:
  static inline engine::Ref<ButtonPlay> S;

  glm::vec3 GetPositionOfStar() const { return m_imageStar->GetPosition(); }
  void ShowStarAnimated();
  void HideStar() { m_imageStar->SetActive(false); }

 protected:
  void OnCreate() override { S = this; }
  void OnStart() override;

 private:
  void Play();

  engine::Ref<engine::Object> m_imageStar;
  FIELDS(m_imageStar)
};

}  // namespace UI_B

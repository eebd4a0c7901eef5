#pragma once
#include <utility>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Shapes.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Tween;
}  // namespace engine

enum class ButtonInteractionType { None, Color, Animation };
ENUM_NAMES(ButtonInteractionType, None, Color, Animation)

// Shows that something is pressed: it darkens, or shrinks a little.
class ButtonInteraction : public engine::Component, public engine::PressHandler {
 public:
  void OnPress(const engine::PointerEvent& event) override;
  void OnRelease(const engine::PointerEvent& event) override;
  void OnLeave(const engine::PointerEvent& event) override;

 protected:
  void OnStart() override;
  void OnPause(bool) override { ShowReleased(); }
  void OnDisable() override { ShowReleased(); }

 private:
  void ShowReleased();
  void KillTweens();

  ButtonInteractionType m_interactionType = ButtonInteractionType::Color;
  engine::Ref<engine::Object> m_root;  // its own object unless set
  engine::Color m_pressedColor{200 / 255.0f, 200 / 255.0f, 200 / 255.0f, 1};
  float m_pressedColorDuration = 0.1f;
  bool m_isAllImage = true;  // below the root; otherwise those that are named
  std::vector<engine::Ref<engine::Image>> m_images;
  std::vector<std::pair<engine::Ref<engine::Image>, engine::Color>> m_originalColor;
  glm::vec2 m_originalScale{-1, -1};  // until the first press
  std::vector<engine::Ref<engine::Tween>> m_tweeners;
  FIELDS(m_interactionType, m_root, m_pressedColor, m_pressedColorDuration, m_isAllImage, m_images)
};

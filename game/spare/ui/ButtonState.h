#pragma once
#include "engine/draw/pictures/Sprite.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

// A button with a picture for each of its states.
class ButtonState : public engine::Component, public engine::PressHandler {
 public:
  void OnPress(const engine::PointerEvent&) override { m_isPressed = true; }
  void OnRelease(const engine::PointerEvent&) override { m_isPressed = false; }
  void OnLeave(const engine::PointerEvent&) override { m_isPressed = false; }

 protected:
  void OnStart() override;
  void OnFrame() override { SetButtonState(); }

 private:
  void SetButtonState();

  engine::SpritePtr m_normalSprite;
  engine::SpritePtr m_pressedSprite;
  engine::SpritePtr m_disabledSprite;
  bool m_isPressed = false;
  FIELDS(m_normalSprite, m_pressedSprite, m_disabledSprite)
};

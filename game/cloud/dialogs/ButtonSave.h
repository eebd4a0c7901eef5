#pragma once
#include "engine/core/Values.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace UI_B {

// Leads to the player's profile. At home it invites those who have none, in the settings it always stands.
class ButtonSave : public engine::Component {
 public:
  enum class Position { Home, Setting };
  friend ENUM_NAMES(Position, Home, Setting)

 protected:
  void OnStart() override;

 private:
  void OnAccountChanged(int, const engine::Values&) { Refresh(); }
  void Refresh();
  void Unroll();
  void Save();

  static constexpr float kAppearAnimDuration = 0.3f;  // seconds

  Position m_position = Position::Home;
  engine::Ref<engine::Button> m_buttonSave;
  engine::Ref<engine::Object> m_buttonContent;
  glm::vec2 m_originalSizeDelta{200, 260};
  FIELDS(m_position, m_buttonSave, m_buttonContent, m_originalSizeDelta)
  METHODS(Save)
};

}  // namespace UI_B

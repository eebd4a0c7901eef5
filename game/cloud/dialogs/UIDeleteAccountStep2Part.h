#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class InputField;
}  // namespace engine

namespace UI_B {

// Nothing is deleted before the player has typed the word for it in his language.
class UIDeleteAccountStep2Part : public engine::Component {
 protected:
  void OnEnable() override;
  void OnStart() override;

 private:
  void OnValueChanged(const std::string& text);

  engine::Ref<engine::Button> m_buttonDelete;
  engine::Ref<engine::Object> m_buttonDeleteGrey;
  engine::Ref<engine::InputField> m_inputField;
  FIELDS(m_buttonDelete, m_buttonDeleteGrey, m_inputField)
};

}  // namespace UI_B

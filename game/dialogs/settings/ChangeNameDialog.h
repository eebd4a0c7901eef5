#pragma once
#include "game/shell/ui/BaseDialog.h"

namespace engine {
class Button;
class InputField;
}  // namespace engine

namespace UI_B {

// The player's name. Letters beyond Latin ones are wider and count twice.
class ChangeNameDialog : public BaseDialog {
 public:
  static void Show();

 protected:
  void OnStart() override;

 private:
  void OnValueChanged(const std::string& text);
  void OK();

  engine::Ref<engine::InputField> m_inputFieldName;
  engine::Ref<engine::Button> m_buttonOK;
  FIELDS(m_inputFieldName, m_buttonOK)
  METHODS(OK)
};

}  // namespace UI_B

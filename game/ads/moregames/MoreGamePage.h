#pragma once
#include "game/ui/BaseDialog.h"

namespace UI_B {

// The house's other games.
class MoreGamePage : public BaseDialog {
 public:
  static void Show();

 protected:
  void OnStart() override;

 private:
  engine::Ref<engine::Object> m_content;
  FIELDS(m_content)
};

}  // namespace UI_B

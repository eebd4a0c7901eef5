#pragma once
#include "engine/scene/Component.h"

namespace engine {
class InputField;
}

namespace UI_B {

// Gives the player experience, or takes it from him.
class DebugTool : public engine::Component {
 private:
  void Add10() { AddExp(10); }
  void Add20() { AddExp(20); }
  void Add50() { AddExp(50); }
  void Add500() { AddExp(500); }
  void SetLevel();
  // Shown as after a win. Until that has ended, nothing more is added.
  void AddExp(int exp);
  void OnExpShown();

  engine::Ref<engine::InputField> m_inputLevel;
  bool bAnim = false;
  FIELDS(m_inputLevel)
  METHODS(Add10, Add20, Add50, Add500, SetLevel)
};

}  // namespace UI_B

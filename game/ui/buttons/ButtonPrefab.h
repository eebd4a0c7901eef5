#pragma once
#include "engine/scene/Component.h"

namespace UI_B {

// A button with two looks: green wants to be tapped, blue stands back.
class ButtonPrefab : public engine::Component {
 public:
  void ShowGreenButton() { Show(true); }
  void ShowBlueButton() { Show(false); }

 private:
  void Show(bool isGreen);

  engine::Ref<engine::Object> m_goGreenNode;
  engine::Ref<engine::Object> m_goBlueNode;
  FIELDS(m_goGreenNode, m_goBlueNode)
};

}  // namespace UI_B

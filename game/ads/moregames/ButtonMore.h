#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace UI_B {

// Leads to the house's other games. The first look of a day brings a few coins.
class ButtonMore : public engine::Component {
 public:
  static inline engine::Ref<ButtonMore> S;

  engine::Ref<engine::Button> button() const;

 protected:
  void OnCreate() override { S = this; }
  void OnStart() override;

 private:
  void OnClick();

  engine::Ref<engine::Object> m_goMoreGameAddCoinHint;
  FIELDS(m_goMoreGameAddCoinHint)
  METHODS(OnClick)
};

}  // namespace UI_B

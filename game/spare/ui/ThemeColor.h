#pragma once
#include "engine/core/Values.h"
#include "engine/scene/Component.h"
#include "game/defines/ThemeInfo.h"

namespace UI_B {

// Gives an image or a text the colour that goes with the table in use, as often as it is told to.
class ThemeColor : public engine::Component {
 public:
  void OnRefreshTheme(int key = 0, const engine::Values& param = {});

 private:
  UITheme::ThemeType m_type = UITheme::ThemeType::Main;
  FIELDS(m_type)
};

}  // namespace UI_B

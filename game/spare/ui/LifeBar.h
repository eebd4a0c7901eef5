#pragma once
#include <vector>

#include "engine/scene/Component.h"

namespace UI_B {

// Shows how many lives are left, and when one is lost.
class LifeBar : public engine::Component {
 public:
  void DisplayLife(int life);

 private:
  std::vector<engine::Ref<engine::Object>> m_goLifes;
  int m_lastLife = -1;  // before the first time
  FIELDS(m_goLifes)
};

}  // namespace UI_B

#pragma once
#include <vector>

#include "engine/scene/Component.h"

// Shows some things while its toggle is on and others while it is off. For one of each, a toggle has marks of its own.
class UIToggleExtend : public engine::Component {
 public:
  void OnValueChanged(bool b);

 protected:
  void OnStart() override;

 private:
  std::vector<engine::Ref<engine::Object>> m_uncheckedContent;
  std::vector<engine::Ref<engine::Object>> m_checkedContent;
  FIELDS(m_uncheckedContent, m_checkedContent)
};

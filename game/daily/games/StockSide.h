#pragma once
#include "engine/core/Values.h"
#include "engine/scene/Component.h"

namespace UI_B {

// What lies on the table beside the stock: it changes sides with it.
class StockSide : public engine::Component {
 protected:
  void OnStart() override;

 private:
  void Refresh(int = 0, const engine::Values& = {});

  engine::Ref<engine::Object> m_left;
  engine::Ref<engine::Object> m_right;
  FIELDS(m_left, m_right)
};

}  // namespace UI_B

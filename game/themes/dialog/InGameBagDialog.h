#pragma once
#include "game/themes/dialog/ThemePages.h"

namespace UI_B {

// The same collection, sliding in over a game that stays in sight, for a quick change. It opens where it was left.
class InGameBagDialog : public ThemePages {
 public:
  static void Show();

 protected:
  void OnStart() override;
  void Close() override;

  void RefreshData() override;
  void OnClickedItem(const engine::Ref<ThemeItem>& item, const engine::Ref<engine::Object>& cell) override;

 private:
  engine::Ref<engine::Object> m_rtContainer;
  engine::Ref<engine::Object> m_rtContainerCoins;
  FIELDS(m_rtContainer, m_rtContainerCoins)
};

}  // namespace UI_B

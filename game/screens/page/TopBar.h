#pragma once
#include "engine/core/Values.h"
#include "engine/scene/Component.h"

class ExpBar;

namespace UI_B {

class CoinBar;

// Experience and coins. The table's own hangs above the screen and comes when there is something to gain; one in a
// dialog is always there, and then takes what is gained.
class TopBar : public engine::Component {
 public:
  static inline bool bShow = true;  // no dialog has a bar of its own

 protected:
  void OnStart() override;

 private:
  void OnRefreshCoins(int key, const engine::Values& param);
  void OnRefreshExp(int key, const engine::Values& param);
  void OnTopBarShow(int key, const engine::Values& param);
  void OnTopBarHide(int key, const engine::Values& param);
  void SlideTo(float y, engine::Callback<> finished = nullptr);

  bool m_bDialog = true;
  engine::Ref<engine::Object> m_rtContainer;
  engine::Ref<ExpBar> m_expBar;
  engine::Ref<CoinBar> m_coinBar;
  int m_showCount = 0;        // flights under way
  engine::Callback<> m_slid;  // waits for the end of the slide
  FIELDS(m_bDialog, m_rtContainer, m_expBar, m_coinBar)
};

}  // namespace UI_B

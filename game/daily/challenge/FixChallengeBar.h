#pragma once
#include "engine/core/Values.h"
#include "engine/scene/Component.h"

namespace UI_B {

// Makes room for the challenge's bar below the status bar while that shows.
class FixChallengeBar : public engine::Component {
 public:
  // What moves down: the upper edge, the lower one, or both.
  enum class EFixType { TableCanvas, TopBar, BestScoreDialog };
  friend ENUM_NAMES(EFixType, TableCanvas, TopBar, BestScoreDialog)

  static bool IsChallengeBarShow();
  void Refresh();

 protected:
  void OnStart() override;

 private:
  void OnChanged(int, const engine::Values&) { Refresh(); }

  int m_AreaMarginTop = 45;
  EFixType m_eFixType = EFixType::TableCanvas;
  FIELDS(m_AreaMarginTop, m_eFixType)
};

}  // namespace UI_B

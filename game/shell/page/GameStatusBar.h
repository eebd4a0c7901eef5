#pragma once
#include "game/shell/page/SlidingBar.h"

namespace engine {
class Text;
}

namespace UI_B {

// Score, moves and clock of the deal in play, or of the one that ended last.
class GameStatusBar : public SlidingBar {
 public:
  GameStatusBar() : SlidingBar(600) {}

  void RefreshUI();

 protected:
  void OnStart() override;
  void OnFrame() override;
  void OnDestroy() override;

 private:
  engine::Ref<engine::Text> m_textScore;
  engine::Ref<engine::Text> m_textMoves;
  engine::Ref<engine::Text> m_textTime;
  float m_timer = 1;  // since the clock was last written
  FIELDS(m_textScore, m_textMoves, m_textTime)
};

}  // namespace UI_B

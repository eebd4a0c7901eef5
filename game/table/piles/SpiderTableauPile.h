#pragma once
#include "game/table/piles/BlinkingPile.h"

namespace CardGame::Spider {

// A column of the table.
class SpiderTableauPile : public BlinkingPile {
 public:
  // Places the cards below each other. Also done when the pile changes its size.
  void Relayout();
  // The empty place, in the art of the table in use.
  void ReloadTheme();

  // Between open cards where there is room, for the card size in use.
  static float GetDefaultInterval();
  // Between touchable cards, as last laid out.
  float GetFaceInterval() const { return m_faceInterval; }
  // A folded pile shows its buried cards at their narrowest. The layout unfolds it when that gains nothing.
  void SetFolded(bool folded) { m_forceRelayout = folded; }
  bool IsFolded() const { return m_forceRelayout; }

  glm::vec3 GetBottomCenterWorldPosition() const;

  engine::Ref<engine::Object> GetPileBaseUI() const override { return m_rtPileBg; }
  void ShowArea() override;
  void HideArea() override;

 protected:
  void OnFrame() override;

 private:
  engine::Ref<engine::Object> m_rtPileBg;
  engine::Ref<engine::Image> m_imageAreaBg;
  glm::vec2 m_oldSize{0, 0};
  float m_faceInterval = 0;
  bool m_forceRelayout = false;
  FIELDS(m_rtPileBg, m_imageAreaBg)
};

}  // namespace CardGame::Spider

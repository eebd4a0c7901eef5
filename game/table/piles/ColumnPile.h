#pragma once
#include "game/table/piles/AreaPile.h"

namespace CardGame {

// A column of the table. Its cards are placed below each other, and again when it changes its size.
class ColumnPile : public AreaPile {
 public:
  void Relayout() final;
  // Between the cards that can be dragged together, as last laid out.
  float GetFaceInterval() const { return m_faceInterval; }
  engine::Ref<engine::Object> GetPileBaseUI() const override { return m_rtPileBg; }

 protected:
  void OnFrame() override;
  virtual void PlaceCards() = 0;  // there are some

  float m_faceInterval = 0;

 private:
  engine::Ref<engine::Object> m_rtPileBg;
  glm::vec2 m_oldSize{0, 0};
  FIELDS(m_rtPileBg)
};

}  // namespace CardGame

#pragma once
#include "game/cards/looks/Theme.h"
#include "game/table/piles/AreaPile.h"

namespace CardGame::Solitaire {

// A pile whose empty place bears a mark. Its cards lie on each other.
class SolitaireMarkedPile : public AreaPile {
 public:
  void AddCard(const engine::Ref<CardUI>& card) override;
  void ReloadTheme() override;

 protected:
  virtual engine::SpritePtr GetMark(const TableBg& art) const = 0;
  void SetAreaVisible(bool visible) override;

 private:
  engine::Ref<engine::Image> m_imageAreaIcon;
  FIELDS(m_imageAreaIcon)
};

}  // namespace CardGame::Solitaire

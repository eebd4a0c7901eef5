#pragma once
#include "game/table/piles/BlinkingPile.h"

namespace CardGame {

// A pile whose place can be seen while it is empty.
class AreaPile : public BlinkingPile {
 public:
  void ReloadTheme() override;
  void ShowArea() override { SetAreaVisible(true); }
  void HideArea() override { SetAreaVisible(false); }

 protected:
  virtual void SetAreaVisible(bool visible);

 private:
  engine::Ref<engine::Image> m_imageAreaBg;
  FIELDS(m_imageAreaBg)
};

}  // namespace CardGame

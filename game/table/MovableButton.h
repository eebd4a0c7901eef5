#pragma once
#include "engine/ui/controls/Button.h"

namespace CardGame {

// The button of a card: the card follows the pointer while it may be moved, and a drag is no tap.
class MovableButton : public engine::Button, public engine::DragHandler {
 public:
  // Canvas units for each unit of the screen; the table sets it when it fits itself to the screen.
  static inline float kPixelScale = 1;

  bool movable = false;
  bool wasLetGo = false;  // at the end of a drag: by the player, and not where he took it
  engine::Event<> onBeginDrag;
  engine::Event<> onDrag;
  engine::Event<> onEndDrag;

  void OnPress(const engine::PointerEvent& event) override;
  void OnClick(const engine::PointerEvent& event) override;
  bool OnBeginDrag(const engine::PointerEvent& event) override;
  void OnDrag(const engine::PointerEvent& event) override;
  void OnEndDrag(const engine::PointerEvent& event) override;

 private:
  bool m_isMoved = false;
  bool m_wasCaught = false;  // in its flight, by the last press: nobody clicks on what flies by
  FIELDS(movable)
};

}  // namespace CardGame

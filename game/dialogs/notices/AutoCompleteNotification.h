#pragma once
#include "game/dialogs/notices/SlidingNotice.h"

namespace UI_B {

// All cards are open: shall the game finish by itself?
class AutoCompleteNotification : public SlidingNotice {
 public:
  // Calls back once, with the answer.
  static void Show(engine::Callback<bool> closeCallback);
  // Slides out and reports no; or is gone at once, without a word.
  static void Hide(bool animated);

 protected:
  void Close() override { Finish(false); }

 private:
  void OK() { Finish(true); }
  void Finish(bool isWanted);

  engine::Callback<bool> m_closeCallback;
  METHODS(OK)
};

}  // namespace UI_B

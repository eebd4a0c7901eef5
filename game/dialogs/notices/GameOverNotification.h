#pragma once
#include "game/dialogs/notices/SlidingNotice.h"

namespace UI_B {

// No useful move is left: what now? GameControlBar shows it, once it has offered the wand.
class GameOverNotification : public SlidingNotice {
 public:
  enum class SpiderType { NewDeal, Replay, Magic, Close, NewGame };

  // Calls back once, with the choice.
  static void Show(engine::Callback<SpiderType> closeCallback);
  // Slides out and reports Close; or is gone at once, without a word.
  static void Hide(bool animated);

 protected:
  void OnStart() override;
  void Close() override { Choose(SpiderType::Close); }

 private:
  void NewDeal() { Choose(SpiderType::NewDeal); }
  void Replay() { Choose(SpiderType::Replay); }
  void Magic() { Choose(SpiderType::Magic); }
  void Choose(SpiderType type);

  engine::Ref<engine::Object> m_buttonNewGame;
  engine::Ref<engine::Object> m_buttonMagic;
  engine::Callback<SpiderType> m_closeCallback;
  FIELDS(m_buttonNewGame, m_buttonMagic)
  METHODS(NewDeal, Replay, Magic)
};

}  // namespace UI_B

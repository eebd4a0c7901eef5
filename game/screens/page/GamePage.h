#pragma once
#include "engine/core/Values.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"
#include "game/framework/containers/PQueue.h"
#include "game/table/animations/AnimationTag.h"
#include "game/ui/UIPage.h"

class LevelEventsStatusBar;

namespace UI_B {

class GameControlBar;
class GameStatusBar;

// The screen round the table. Each deal has one of its own. It covers the table while an animation wants to be alone,
// shows the dialogs that wait for the cards to be dealt, and leads from a won deal to the next one.
class GamePage : public engine::Component, public UIPage {
 public:
  std::string GetPageName() const override { return "GamePage"; }
  void PageWillAppearAnimated(engine::Callback<> finishedCallback) override { finishedCallback(); }
  void PageDidAppear() override {}
  void PageWillDisappearAnimated(engine::Callback<> finishedCallback) override;
  void PageDidDisappear() override {}

  void ShowAndHideGameToolBar(bool shown);

 protected:
  void OnStart() override;
  void OnFrame() override;
  void OnDestroy() override;

 private:
  using AnimationTag = CardGame::AnimationTag;
  // What waits for the cards to be dealt, and its number in the queue.
  enum class FunctionType { AppStart = 2, AppLaunch, Guide, BackToHomeNotification = 10, RemainingAppLaunch };

  void Listen();
  void StartGame();
  void EnQueue(FunctionType type, int priority);
  void DeQueue();
  void OnPQMessage(BV::PQueue& queue, BV::PQMessage& message);
  engine::Routine ShowGameToolBar();

  // --- The table
  void OnMoveCallback();
  void AnimationStartCallback(AnimationTag tag);
  void AnimationFinishedCallback(AnimationTag tag);
  void AnimationCancelCallback(AnimationTag tag);
  void Block(AnimationTag tag);
  static void Release(AnimationTag tag, bool force = false);
  static void SendFirstMove();
  static void PayMagic();

  // --- Adverts
  void CacheAndShowAD();
  void RefreshShortChannel(int, const engine::Values&) { CacheAndShowAD(); }

  // --- Dialogs over it
  static void SetEnableSlideBack();
  void OnUIDialogDidShow(int key, const engine::Values& param);
  void OnUIDialogDidHide(int key, const engine::Values& param);
  void OnFlyThemeItem(int key, const engine::Values& param);

  // --- GamePageWin.cpp: from the last run to the next deal
  void OnWin();
  void ShowWin();
  void OnGameWinProcedure();
  void OnDailyGoals();
  void OnResultDialogShow();
  void BackToHome();
  void OnWinAnimimationFinished();

  engine::Ref<GameStatusBar> m_gameStatusBar;
  engine::Ref<LevelEventsStatusBar> m_gameEventsStatusBar;  // in its place while a level is played
  engine::Ref<GameControlBar> m_gameControlBar;
  std::vector<engine::SpritePtr> m_winPictures;  // one of each page from which the dialogs after a win draw
  BV::PQueue m_homeQueue;
  bool m_isWide = false;
  FIELDS(m_gameStatusBar, m_gameEventsStatusBar, m_gameControlBar, m_winPictures)
};

}  // namespace UI_B

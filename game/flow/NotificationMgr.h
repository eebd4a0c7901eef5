#pragma once
#include <vector>

#include "engine/core/Callback.h"
#include "game/framework/singletons/TSingleton.h"

enum class NotificationID { DailyGoals, Challenge, LevelEvents, BubbleNotification };

// A notice that waits for its moment.
struct Notification {
  using CheckerAction = bool (*)();
  using Shower = engine::Callback<engine::Callback<>>;

  NotificationID id{};
  CheckerAction checker = nullptr;  // whether it may show now
  Shower shower;                    // shows it, and calls back when it is gone
};

// The notices that features want to show over the game, one at a time and each once: the first whose moment has come.
class NotificationMgr : public Nubra::TSingleton<NotificationMgr> {
 public:
  bool isRunning = false;  // while cards lie on the table

  void Reset();
  // Nothing changes when one of that id is waiting.
  void SetNotification(NotificationID id, Notification::CheckerAction checker, Notification::Shower shower);
  void CancelNotification(NotificationID id);
  // What nearly all of them wait for: a game is being played, and no dialog lies over it.
  static bool HasRoom();
  void RemoveAll() { m_useNotifications.clear(); }

  // Every frame, with its seconds of game time.
  void OnFrame(float deltaTime);
  void OnQuit() { isRunning = false; }

  // Whether one could show now. If so, the screen is covered until it does, or until the player taps the cover.
  bool HasNotification();

 private:
  void CheckNotification();
  void ReleaseBlock();

  std::vector<Notification> m_useNotifications;
  float m_timer = 1;  // since the last look
  bool m_isShowing = false;
  bool m_blockOnce = false;  // HasNotification has covered the screen
};

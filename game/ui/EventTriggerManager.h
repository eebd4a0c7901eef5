#pragma once
#include <optional>

#include "game/framework/Run.h"
#include "game/framework/singletons/TSingleton.h"

namespace EventTriggerSystem {

// What can hold back a guide.
enum class TriggerEventEnum { FirstStepGuide };

// Holds back the guide of a new player's first move while dialogs cover the table: each registers while it is open, and
// when the last of them closes, the guide comes. Nothing happens any more once the player has made that move.
class EventTriggerManager : public Nubra::TSingleton<EventTriggerManager> {
 public:
  // The table shows a game to such a player.
  void InitFirstStepGuideTrigger(Nubra::Run<> popFirstStep);
  void RegisterEvent(TriggerEventEnum triggerEvent);
  void UnRegisterEvent(TriggerEventEnum triggerEvent);
  // All dialogs are gone at once.
  void ResetFirstStepTrigger();

 private:
  struct Trigger {
    Nubra::Run<> action;
    int dialogs = 0;
  };
  // None when no guide waits.
  Trigger* GetWaiting();

  std::optional<Trigger> m_firstGuideStepTrigger;
};

}  // namespace EventTriggerSystem

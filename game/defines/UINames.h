#pragma once
#include "engine/core/EnumNames.h"

// Whatever the UI manager can open, by name. Numbers and spellings are kept: they are reported, and sent on the event
// bus.
namespace UI_B {

// Has a header of its own, which only those include who write such a name: new ones come often.
enum class UIDialogName;

enum class UINotificationName {
  DailyChallengeDateNotification,
  AutoCompleteNotification,
  GameOverNotification,
  DailyGoalNotification,
  BubbleNotification,
  LevelEventsNotification
};
ENUM_NAMES(UINotificationName, DailyChallengeDateNotification, AutoCompleteNotification, GameOverNotification,
           DailyGoalNotification, BubbleNotification, LevelEventsNotification)

enum class UIPageName { HomePage, GamePage };
ENUM_NAMES(UIPageName, HomePage, GamePage)

enum class UIEffectName {
  TokensFlyEffect,
  NotificationEffect,
  NotificationBgEffect,
  MagicWandEffect,
  GuideEffect,
  LevelCompletedEffect
};
ENUM_NAMES(UIEffectName, TokensFlyEffect, NotificationEffect, NotificationBgEffect, MagicWandEffect, GuideEffect,
           LevelCompletedEffect)

enum class UIGlobalControlName {
  ControlBlock,
  ADBreak,
  DeviceRecoverSelectDialog,
  DeviceRecoverConfirmDialog,
  PausePanel,
  PauseIOSPanel,
  SceneTransition,
  PausePanelV2
};
ENUM_NAMES(UIGlobalControlName, ControlBlock, ADBreak, DeviceRecoverSelectDialog, DeviceRecoverConfirmDialog,
           PausePanel, PauseIOSPanel, SceneTransition, PausePanelV2)

enum class UIComponentName { StarChest, MoreGameCell };
ENUM_NAMES(UIComponentName, StarChest, MoreGameCell)

}  // namespace UI_B

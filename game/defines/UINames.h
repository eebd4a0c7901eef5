#pragma once
#include "engine/core/EnumNames.h"

// Whatever the UI manager can open, by name. Numbers and spellings are kept: they are reported, and sent on the event
// bus.
namespace UI_B {

enum class UIDialogName {
  FlipCardDialog,
  IAPBundleDialog,
  DailyGoalDialog,
  DailyGoalRewardDialog,
  RateDialog,
  StatisticsDialog,
  GameRuleDialog,
  ScoreRuleDialog,
  LanguagesDialog,
  FBRecoverSelectDialog,
  NameDialog,
  SpecialWinDialog,
  ResultDialog,
  LevelUpDialog,
  GameOverDialog,
  StarFlyToBoxDialog,
  StarChestWarningDialog,
  StarChestClaimingDialog,
  CommonAlert,
  FBRecoverConfirmDialog,
  DeviceRecoverSelectDialog,
  DeviceRecoverConfirmDialog,
  DailySignDialog,
  CoinShopDialog,
  FBMessengerInviteDialog,
  RetainLuckySpinDialog,
  InGameSpinDialog,
  RetainChestDialog,
  LoadingIndicator,
  NewUpdateDialog,
  UpdateBonusDialog,
  NewModeDialog,
  BackDialog,
  ResultRewardDialog,
  TestDialog,
  TextDialog,
  GuideDialog,
  MedalRoomDailog,
  InGameModeDialog,
  FullScreenLuckySpinDialog,
  AutoMarkDialog,
  GameModeDialog,
  InGameDailyChallengeDialog,
  MedalRoomDailogV2,
  DailyChallengeDateDialog,
  PauseDialog,
  SettingDialog,
  TrophyDialog,
  MagicWandDialog,
  ShuffleDialog,
  BagDialog,
  StarChest,
  BagCardFaceDialog,
  DailyChallenge,
  CoinShopDialogNoIAP,
  AutoCompleteNotification,
  GameOverNotification,
  CardFaceNewCardCommingDialog,
  BestScoreDialog,
  WinRewardDialog,
  InGameBagDialog,
  InGameSettingDialog,
  MoreGameDialog,
  HomeDialog,
  GuideSuitDialog,
  EncourageDialog,
  StarChestDirectionDialog,
  GameGuideDialog,
  FirstGainAniDialog,
  AniCollectDialog,
  WinAnimDisplayDialog,
  CloudBackUp_SocialDialog,
  CloudBackUp_AlertDialog,
  CloudBackUp_DeleteAccountDialog,
  CloudBackUp_DeleteProgresstDialog,
  CloudBackUp_DeleteNotificationDialog,
  CloudBackUp_LoadingDialog,
  CloudBackUp_DataChooseDialog,
  CloudBackUp_DataConfirmDialog,
  LevelEventsDialog,
  LevelEventsFailed,
  LevelEventsEndedDialog,
  LevelEventsBadgesDialog,
  LevelEventsRemindDialog,
  LevelEventsComingSoonDialog,
  GameGoalDialog,
  LuckySpinDialog,
  GuideDailyChallengeDialog
};
ENUM_NAMES(UIDialogName, FlipCardDialog, IAPBundleDialog, DailyGoalDialog, DailyGoalRewardDialog, RateDialog,
           StatisticsDialog, GameRuleDialog, ScoreRuleDialog, LanguagesDialog, FBRecoverSelectDialog, NameDialog,
           SpecialWinDialog, ResultDialog, LevelUpDialog, GameOverDialog, StarFlyToBoxDialog, StarChestWarningDialog,
           StarChestClaimingDialog, CommonAlert, FBRecoverConfirmDialog, DeviceRecoverSelectDialog,
           DeviceRecoverConfirmDialog, DailySignDialog, CoinShopDialog, FBMessengerInviteDialog, RetainLuckySpinDialog,
           InGameSpinDialog, RetainChestDialog, LoadingIndicator, NewUpdateDialog, UpdateBonusDialog, NewModeDialog,
           BackDialog, ResultRewardDialog, TestDialog, TextDialog, GuideDialog, MedalRoomDailog, InGameModeDialog,
           FullScreenLuckySpinDialog, AutoMarkDialog, GameModeDialog, InGameDailyChallengeDialog, MedalRoomDailogV2,
           DailyChallengeDateDialog, PauseDialog, SettingDialog, TrophyDialog, MagicWandDialog, ShuffleDialog,
           BagDialog, StarChest, BagCardFaceDialog, DailyChallenge, CoinShopDialogNoIAP, AutoCompleteNotification,
           GameOverNotification, CardFaceNewCardCommingDialog, BestScoreDialog, WinRewardDialog, InGameBagDialog,
           InGameSettingDialog, MoreGameDialog, HomeDialog, GuideSuitDialog, EncourageDialog, StarChestDirectionDialog,
           GameGuideDialog, FirstGainAniDialog, AniCollectDialog, WinAnimDisplayDialog, CloudBackUp_SocialDialog,
           CloudBackUp_AlertDialog, CloudBackUp_DeleteAccountDialog, CloudBackUp_DeleteProgresstDialog,
           CloudBackUp_DeleteNotificationDialog, CloudBackUp_LoadingDialog, CloudBackUp_DataChooseDialog,
           CloudBackUp_DataConfirmDialog, LevelEventsDialog, LevelEventsFailed, LevelEventsEndedDialog,
           LevelEventsBadgesDialog, LevelEventsRemindDialog, LevelEventsComingSoonDialog, GameGoalDialog,
           LuckySpinDialog, GuideDailyChallengeDialog)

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

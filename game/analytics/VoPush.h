#pragma once
#include <string>

#include "game/analytics/services/BVSta_Android.h"

// The player's reminders: which kinds he wants, and whether one brought him back.
class VoPush {
 public:
  static constexpr int kPushNotificationBaseId = 11000;

  // The phone has no switch of its own for them.
  static bool GetSystemPushIsOpen() { return true; }
  static void DoNotificationAuthorization();

  // --- The player's switches
  static bool GetBasePushIsOpen() { return GetSettingBool("BashPushOpen", true); }
  static bool GetRewardPushIsOpen() { return GetSettingBool("RewardPushOpen", true); }
  static bool GetCommonPushIsOpen() { return GetSettingBool("CommonPushOpen", true); }
  static void SetBasePushIsOpen(bool value) { SetSettingBool("BashPushOpen", value); }
  static void SetRewardPushIsOpen(bool value) { SetSettingBool("RewardPushOpen", value); }
  static void SetCommonPushIsOpen(bool value) { SetSettingBool("CommonPushOpen", value); }
  static bool GetSettingBool(const std::string& key, bool defaultValue);
  static void SetSettingBool(const std::string& key, bool value);
  // After a switch has changed: all reminders are planned anew.
  static void RefreshNotification();

  // --- Each planned reminder is noted with its Unix time, and counted once if the game is opened after it.
  static void SetAwakenPushTime(int pushId, double pushTimeUnix);
  static void CancelAwakenPush(int pushId);
  // True when this one counts now. A time of 0 is this moment.
  static bool CheckRetain(int pushId, BVSta_Android::NoticeType type, double nowUnix = 0);

  // Puts the game's name, in the player's language, where the text says #BundleName#.
  static std::string FormatPushStr(std::string oldStr);
};

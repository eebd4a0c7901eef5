#pragma once
#include <string>

#include "game/data/DataMgr.h"

namespace UI_B {

// What can be set from outside while the game is played, each value with the one that holds otherwise. Asked anew each
// time.
class S3Config : public DataMgr::GameData {
 public:
  // --- Versions
  bool GetISAuditedVersion() const { return GetWhole("07_ISAuditedVersion", 0) == 1; }  // still under review
  std::string GetCurrentVersion() const { return GetText("01_CurrentVersion", "1.0.0"); }
  std::string GetForceUpdateMinVersion() const { return GetText("01_ForceUpdateMinVersion", "1.0.0"); }
  int GetUpdateBonusThisVersion() const { return GetWhole("46_UpdateBonusThisVersion", 150); }
  int GetUpdateBonusNextVersion() const { return GetWhole("46_UpdateBonusNextVersion", 150); }

  // --- Rewards and their buttons. An interval is how often a button could appear until it does.
  float GetPauseFullScreenTime() const { return GetNumber("dt_resumenative", 60); }  // seconds between interstitials
  int GetOneDayMaxLuckySpinCount() const { return GetWhole("st_onedaymaxluckyspin", 3); }
  int GetOneDayMaxFlipCardCount() const { return GetWhole("OneDayMaxFlipCardCount", 3); }
  int GetResultBoxAppearInterval() const { return GetWhole("resultBoxAppearInterval", 3); }
  int GetHomeSpinButtonAppearInterval() const { return GetWhole("homeSpinButtonAppearInterval", 1); }
  int GetGameSpinButtonAppearInterval() const { return GetWhole("gameSpinButtonAppearInterval", 1); }
  int GetSpinButtonRecurrenceInterval() const { return GetWhole("SpinButtonRecurrenceInterval", 300); }

  // --- Level events
  bool GetLevelEventsIsOpen() const { return GetFlag("LevelEventsIsOpen", true); }
  bool GetShortTermEventOpen() const { return GetFlag("ShortTerm_event_open", false); }
  bool GetEvent_OpenInLevel() const { return GetFlag("Event_inlevelopen", false); }

  // --- Rating. The chances are in percent.
  bool GetAutoShowRate() const;
  int GetRateInStoreProb() const;
  int GetRate5StarInStoreProb() const;

  // --- Other games: after so many wins, or days; 0 or less is never, or at once for the days
  int GetMoreGameEntranceLevelLimit() const { return GetWhole("MoreGameEntranceLevelLimit", 1); }
  int GetMoreGameStartCacheLevelLimit() const { return GetWhole("MoreGameStartCacheLevelLimit", 5); }
  int GetBannerStartCacheLevelLimit() const { return GetWhole("BannerStartCacheLevelLimit", 5); }
  int GetShowMoreGameDayLimit() const { return GetWhole("ShowMoreGameDayLimit", -1); }

  // --- Others
  bool GetRemoveAdsButtonIsActive() const;
  static bool GetShareIsOpen() { return false; }
  bool GetShareHasReward() const { return GetFlag("ShareHasReawrd", true); }
  bool GetShortChannelEnable() const;
  bool GetNotificationSettingIsOpen() const { return GetFlag("NotificationSettingIsOpen", false); }

 private:
  static float GetNumber(const char* key, float otherwise);
  static int GetWhole(const char* key, float otherwise);  // without its fraction
  static bool GetFlag(const char* key, bool otherwise);
  static std::string GetText(const char* key, const char* otherwise);
};

}  // namespace UI_B

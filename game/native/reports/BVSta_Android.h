#pragma once
#include "game/native/NativeClass.h"

// The phone's statistics service, a call each.
class BVSta_Android {
 public:
  enum class AdType { Banner, Hbanner, Interstitial, Rewardedvideo, Native, Spread, Bbanner, Splash };
  enum class GameConsume { Hp, Coins, Video };
  enum class IapType { Dollars, Coins };
  enum class NoticeType { DailyChallenge = 1, Wakeup, DailyReward, DailyTask, NextDayNoon, NormalNight, SaturdayNoon };
  enum class ActivityOp { Enter = 1, Award };
  using Text = const std::string&;

  static void Start(Text appId) { Phone::Call("start", appId); }
  static void Start(Text appId, Text deviceId, Text abtest, Text version, Text extra) {
    Phone::Call("startV2", appId, deviceId, abtest, version, extra);
  }
  static std::string GetStaAppVersion() { return Phone::Call<std::string>("getStaAppVersion"); }
  static std::string GetPlatform() { return Phone::Call<std::string>("getPlatform"); }
  static std::string GetCountryCode() { return Phone::Call<std::string>("getCountryCode"); }
  static void OnAppDidEnterBackground() { Phone::Call("onAppDidEnterBackground"); }
  static void OnAppDidEnterForeground() { Phone::Call("onAppDidEnterForeground"); }

  // --- What it has counted; days are those on which the game was opened, all or the last ones without a gap.
  static int GetAppOpenTimes() { return Phone::Call<int>("getAppOpenTimes"); }
  static int GetAppOpenDays() { return Phone::Call<int>("getAppOpenDays"); }
  static int GetAppOpenDaysCont() { return Phone::Call<int>("getAppOpenDaysCont"); }
  static int GetLevelPlayTimes() { return Phone::Call<int>("getLevelPlayTimes"); }
  static int GetLevelPlayTimesDaily() { return Phone::Call<int>("getLevelPlayTimesDaily"); }
  static int GetAdClicks(AdType adType) { return Phone::Call<int>("getAdClicks", adType); }
  static int GetAdClicksDaily(AdType adType) { return Phone::Call<int>("getAdClicksDaily", adType); }
  static int GetAdCompleteds(AdType adType) { return Phone::Call<int>("getAdCompleteds", adType); }
  static int GetAdCompletedsDaily(AdType adType) { return Phone::Call<int>("getAdCompletedsDaily", adType); }

  // --- Notifications
  static std::string GetRemotePushToken() { return Phone::Call<std::string>("getRemotePushToken"); }
  static void UploadRemotePushToken(Text token) { Phone::Call("uploadRemotePushToken", token); }
  static std::string GetLaunchNotification() { return Phone::Call<std::string>("getLaunchNotification"); }
  // One that brought the player back, with the Unix times at which it was due and he came; 0 when he came late.
  static void ClientPushAwoke(NoticeType type, double time, double awakeTime) {
    Phone::Call("clientPushAwoke", type, time, awakeTime);
  }

  // --- Adverts, by the number of their place or by its token
  static bool ShouldTrackAD() { return Phone::Call<bool>("shouldTrackAD"); }
  static std::string GetToken(int adId, int levelId) { return Phone::Call<std::string>("getToken", adId, levelId); }
  static void OnAdShow(Text token) { Phone::Call("onAdShow", token); }
  static void OnAdClick(Text token) { Phone::Call("onAdClick", token); }
  static void OnAdCompleted(Text token) { Phone::Call("onAdCompleted", token); }
  static bool OnShowBanner(Text token, bool isHBanner) { return Phone::Call<bool>("onShowBanner", token, isHBanner); }
  static bool OnBannerLoaded(Text token, bool isHBanner) {
    return Phone::Call<bool>("onBannerLoaded", token, isHBanner);
  }
  static void OnHideBanner(bool isHBanner) { Phone::Call("onHideBanner", isHBanner); }
  static void OnAdPresent(int adId, AdType adType, bool shown) { Phone::Call("onAdPresent", adId, adType, shown); }
  static void OnAdPresent(Text token, AdType adType, bool shown) {
    Phone::Call("onAdPresentByToken", token, adType, shown);
  }
  static void OnAdQueryCount(int adId, AdType adType, int countQuery, int countNoFill, Text extra) {
    Phone::Call("onAdQueryCount", adId, adType, countQuery, countNoFill, extra);
  }

  // --- What the player does
  static void OnPlayLevel(int levelId, Text extra) { Phone::Call("onPlayLevel", levelId, extra); }
  static void OnLevelEnd(int levelId, bool passed, int moves, Text extra) {
    Phone::Call("onLevelEnd", levelId, passed, moves, extra);
  }
  static void OnQuitLevel(int levelId, Text extra) { Phone::Call("onQuitLevel", levelId, extra); }
  static void SetIsPay(bool isPay) { Phone::Call("setIsPay", isPay); }
  static void OnPay(float value, int payId, int levelId, IapType type, Text extra) {
    Phone::Call("onPay", value, payId, levelId, type, extra);
  }
  static void OnConsume(GameConsume type, float value, int levelId) { Phone::Call("onConsume", type, value, levelId); }
  static void OnConsumeProp(int propId, int num, int levelId) { Phone::Call("onConsumeProp", propId, num, levelId); }
  static void OnShowUI(int adId, bool iap, int levelId) { Phone::Call("onShowUI", adId, iap, levelId); }
  static void OnClickUI(int adId, bool iap, int levelId) { Phone::Call("onClickUI", adId, iap, levelId); }
  static void OnPage(Text pageId) { Phone::Call("onPage", pageId); }
  static void OnUserReviews(Text text, int stars, int levelId) { Phone::Call("onUserReviews", text, stars, levelId); }
  static void OnActivity(int activityId, ActivityOp op, int count, int day, int levelId, Text extra) {
    Phone::Call("onActivity", activityId, op, count, day, levelId, extra);
  }
  static void OnEvent(int eventId, int levelId, Text extra) { Phone::Call("onEvent", eventId, levelId, extra); }
  static void OnEventBatch(Text url, Text jsonArray) { Phone::Call("onEventBatch", url, jsonArray); }
  static void OnEventModelEnter(Text model, Text extra) { Phone::Call("onEventModelEnter", model, extra); }
  static void OnEventModelLeave(Text model, Text extra) { Phone::Call("onEventModelLeave", model, extra); }
  static void OnEventModelAward(Text model, Text extra) { Phone::Call("onEventModelAward", model, extra); }
  static void OnUserData(Text json) { Phone::Call("onUserData", json); }
  static void LogTestData(Text json) { Phone::Call("logTestData", json); }

  // --- His friends
  static void OnFBLogin(int levelId) { Phone::Call("onFBLogin", levelId); }
  static void OnFBLogout() { Phone::Call("onFBLogout"); }
  static void OnFBSpread(Text appVersion) { Phone::Call("onFBSpread", appVersion); }
  static void OnFBSendGives(int num, int levelId) { Phone::Call("onFBSendGives", num, levelId); }
  static void OnFBRequestHearts(int num, int levelId) { Phone::Call("onFBRequestHearts", num, levelId); }
  static void OnFBAcceptHearts(int num, int levelId) { Phone::Call("onFBAcceptHearts", num, levelId); }
  static void OnFBMessengerInvites(int sourceId, bool completed, int levelId) {
    Phone::Call("onFBMessengerInvites", sourceId, completed, levelId);
  }
  static void OnFBInvites() { Phone::Call("onFBInvites"); }

  // The answer comes later, as a message. Time-outs are in seconds.
  static void TestNetwork(Text url, int connectTimeout, int readTimeout) {
    Phone::Call("testNetwork", url, connectTimeout, readTimeout);
  }

 private:
  using Phone = NativeClass<"com.pelmo.bruvogameshow.BruvoSta">;
};

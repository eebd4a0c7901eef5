// All that the game may ask and that means nothing on this phone: the call is taken, and the answer is no, zero or an
// empty text.
#include <initializer_list>

#include "phone/calls/NativeCalls.h"

namespace phone {
namespace {

using Text = std::string;
using Texts = std::vector<std::string>;
using Long = std::int64_t;

template <class Signature>
struct Ignored;
template <class R, class... P>
struct Ignored<R(P...)> {
  static void Add(const char* classPath, std::initializer_list<const char*> methods) {
    for (const char* method : methods) NativeCalls::Register(classPath, method, [](const P&...) { return R(); });
  }
};

constexpr const char* kBridge = "com.quillon.bruvo.template.KQJni";

void AddGeneral() {
  Ignored<void()>::Add(kBridge, {"dismissProgress", "showLoadingIndicator", "hideLoadingIndicator", "vibrate",
                                 "doInitSdk", "showPrivacyPolicy", "gotoRateApp", "cancelAllNotificationNew",
                                 "queryNotificationSetting", "doNotificationAuthorization"});
  Ignored<void(Text)>::Add(kBridge, {"toast", "showProgress", "saveToAlbumWithFile", "logEvent", "gotoAppStore"});
  Ignored<bool(Text)>::Add(kBridge, {"isAppInstalled", "openApp", "hasPermission"});
  Ignored<void(Text, Text, Text)>::Add(kBridge, {"showSystemAlert"});
  Ignored<void(Text, Text, Text, Text, Text)>::Add(kBridge, {"showSystemAlertV2"});
  Ignored<void(Text, Text, int, int)>::Add(kBridge, {"setNotificationNew"});
  Ignored<void(int)>::Add(kBridge, {"cancelNotificationNew"});
  Ignored<int()>::Add(kBridge, {"getSafeAreaBottom"});
  Ignored<void()>::Add("currentActivity", {"onBackPressed"});
  Ignored<void(bool)>::Add("com.pelmo.bruvogameshow.BruvoGameShow", {"setBackgroundModeEnable"});
  Ignored<void()>::Add("com.bruvo.privacy.BVSpreadPrivacyPolicy", {"showTerms", "showPP"});

  constexpr const char* kSystem = "com.plinth.bruvo.PlinthSystem";
  Ignored<void(bool)>::Add(kSystem, {"setEnableSlideBack"});
  Ignored<int(Text)>::Add(kSystem, {"getOSSetting"});
  Ignored<bool()>::Add(kSystem, {"isSupportsVibration", "isGestureMode"});
  Ignored<Text()>::Add(kSystem, {"getSafeArea"});

  Ignored<bool()>::Add("com.bruvo.privacy.PrivacyManager", {"isCMPLoadSuccess"});
  Ignored<void()>::Add("com.bruvo.privacy.PrivacyManager", {"showCMP"});
  Ignored<bool(Text)>::Add("com.plinth.bruvo.Permissions", {"hasPermission"});
  Ignored<void(Text)>::Add("com.plinth.bruvo.Permissions", {"requestPermissions"});
  Ignored<void()>::Add("com.plinth.bruvo.Permissions", {"goSettings"});
  Ignored<int()>::Add("com.moonbeak.android.AccountManager", {"queryAccountState"});
  Ignored<Text()>::Add("com.moonbeak.android.AccountManager", {"queryAccount"});

  constexpr const char* kConfig = "com.pelmo.bruvogameshow.AppConfig";
  Ignored<bool()>::Add(kConfig, {"getIsStartInterstitial", "getIsStickee", "getIsLocalCBInterstititial",
                                 "getIsChargingBoost", "getIsFriendGame", "getIsMoreGame", "getIsRatingPage",
                                 "getIsGameWall", "getIsRewardVideo", "getIsCBVideoFirst"});
  Ignored<float()>::Add(kConfig, {"getHBannerShowTime", "getCBVideoRate", "getCBInterstitialRate"});
  Ignored<Text()>::Add(kConfig, {"getCBInterstitialLocation"});
  constexpr const char* kPackaged = "com.plinth.bruvo.LocalConfig";
  Ignored<Text()>::Add(kPackaged, {"getStaId", "getFbPage", "getFeedbackEmail"});
  Ignored<int(Text)>::Add(kPackaged, {"getIntValue"});
  Ignored<double(Text)>::Add(kPackaged, {"getDoubleValue"});
  Ignored<bool(Text)>::Add(kPackaged, {"getBoolValue", "getTestConfigValue"});
  Ignored<Text(Text)>::Add(kPackaged, {"getStringValue", "getAdjustEventToken"});

  constexpr const char* kGame = "com.plinth.bruvo.PlinthGame";
  Ignored<void(int, int, Text)>::Add(kGame, {"onPlayLevel", "onExitLevel"});
  Ignored<void(int, bool, int, Text)>::Add(kGame, {"onLevelEnd"});
  Ignored<void(int)>::Add(kGame, {"onUserLevel"});
  Ignored<void(Text, Text)>::Add(kGame, {"onGameEvent"});
  Ignored<void(Text)>::Add(kGame, {"onGameEvent"});
  Ignored<Text()>::Add(kGame, {"getAccountId"});
  Ignored<bool()>::Add(kGame, {"isAppPausedByUser"});

  Ignored<void()>::Add("com.bruvo.googlereview.IBruvoReviewManager",
                       {"openGoogleReview", "loadGoogleReview", "startGoogleReview"});
  constexpr const char* kShare = "com.quillon.bruvo.template.PlinthShare";
  Ignored<void(Text, Text, Text)>::Add(kShare, {"shareViaOS"});
  Ignored<void(Text)>::Add(kShare, {"shareViaAlbum"});
  Ignored<void(Text, Text)>::Add(kShare, {"shareVideoViaAlbum"});
}

void AddAdverts() {
  Ignored<bool()>::Add(kBridge, {"hasInterstitial",
                                 "isInterstritialReady",
                                 "isInterstritialOnlyReady",
                                 "isRewardedInterstritialOnlyReady",
                                 "hasBruvoInterstitialOnly",
                                 "isRewardedVideoReady",
                                 "hasCBInterstitial",
                                 "hasChartboostOnly",
                                 "isChargingBoostOpen",
                                 "hasTapjoyRewards",
                                 "isAdPresent",
                                 "needConsent",
                                 "isVideoOnlyReady",
                                 "hasNativeAd",
                                 "hasNativeAdEcpm",
                                 "hasNativeAdSpread",
                                 "hasNativeAdExit",
                                 "hasNativeAdExitEcpm",
                                 "hasNativeAdExitSpread",
                                 "hasNativeAdX",
                                 "hasNativeAdXEcpm",
                                 "hasNativeAdXSpread"});
  Ignored<bool(Text)>::Add(kBridge, {"hasADMobInterstitialOnly", "hasBbanner"});
  Ignored<bool(Long)>::Add(kBridge, {"hasRewardedVideoWithGrades", "hasNativeAdWithGrades"});
  Ignored<bool(Long, Text)>::Add(kBridge, {"hasAdWithGrades", "hasInterstitialWithGrades"});
  Ignored<bool(Text, Long)>::Add(kBridge, {"hasAdWithPlatforms"});
  Ignored<int(Long)>::Add(kBridge, {"cacheCount"});
  Ignored<int(Long, Long)>::Add(kBridge, {"cacheCountWithGrades"});
  Ignored<int()>::Add(kBridge, {"getSplashAdStatus"});
  Ignored<float()>::Add(kBridge, {"getAdHeight"});

  Ignored<void()>::Add(kBridge, {"cacheStartInterstitial", "cacheInterstitial", "cacheInterstritialOnly",
                                 "cacheRewardedInterstritialOnly", "cacheStickee", "hideStickee",
                                 "showBruvoInterstitialOnly", "cacheCBInterstritial", "showChargingBoostAlert",
                                 "openChargingBoostDirectly", "cacheTapjoyRewards", "showTapjoyRewards", "showConsent",
                                 "launcheEcpm", "showNativeAdExit", "grantConsent", "revokeConsent", "closeNativeAdX"});
  Ignored<void(bool)>::Add(kBridge, {"setWillShowPauseInterstitial", "setWillShowStartupInterstitial", "hideNativeAd",
                                     "setAutoLaunchEcpm", "hideNativeAdExit"});
  Ignored<void(Text)>::Add(
      kBridge, {"showStartInterstitial", "showInterstitial", "showInterstritial", "showInterstritialOnly",
                "showRewardedInterstritialOnly", "showBruvoInterstitialOnly", "loadChartBoost", "showChartboostOnly",
                "tapjoyActionComplete", "setPauseInterstitialToken", "setStartupInterstitialToken", "showVideoOnly",
                "enablePlacementSubs", "showSplashAd"});
  Ignored<void(Text, Text)>::Add(kBridge, {"showRewardedVideo", "setInnerNativeTokens", "showADMobInterstitialOnly",
                                           "resumeBbanner", "showNativeAd", "showNativeAdExit"});
  Ignored<void(Text, Text, Long)>::Add(kBridge, {"showAdWithPlatforms"});
  Ignored<void(Text, Text, int)>::Add(kBridge, {"showNativeAdX"});
  Ignored<void(int, Text)>::Add(kBridge, {"showStickee"});
  Ignored<void(Text, bool)>::Add(kBridge, {"enableEcpmPlacement", "hideBbanner"});
  Ignored<void(Text, Text, float, float, float, float, bool)>::Add(kBridge, {"showBbanner"});
  Ignored<void(float, float, float, float)>::Add(kBridge, {"setNativeAdRect", "setNativeAdRectExit"});
  Ignored<void(Long)>::Add(kBridge, {"overrideSchedualInterval"});
  Ignored<void(Text, Long)>::Add(kBridge, {"overridePlacementSaturation"});
  Ignored<void(int, float)>::Add(kBridge, {"doPresentAnimation"});
  Ignored<void(bool, bool, int, Text)>::Add(kBridge, {"showAD"});
  Ignored<void(float, bool, bool, int, Text, Text)>::Add(kBridge, {"showBanner"});
  Ignored<bool()>::Add("com.plinth.bruvo.PlinthAd", {"deviceIsTablet"});

  constexpr const char* kGameShow = "com.pelmo.bruvogameshow.BruvoGameShow";
  Ignored<void()>::Add(kGameShow, {"cacheInterstitialJNI", "cacheBanner", "cacheMore"});
  Ignored<bool(bool)>::Add(kGameShow, {"hasMore"});
  Ignored<Text()>::Add(kGameShow, {"getMoreGames"});
  Ignored<void(Text)>::Add(kGameShow, {"showMore", "onMoreItemDidClick"});
}

void AddPurchases() {
  constexpr const char* kShop = "com.bruvo.billing.PlinthIap";
  Ignored<bool()>::Add(kShop, {"isIAPNoAD", "isIAPSupported", "isSubscriptionInited"});
  Ignored<Text()>::Add(kShop, {"getSubscriptions", "userManagerSubscription"});
  Ignored<void()>::Add(kShop, {"restore", "testClearNoAd"});
  Ignored<void(Text)>::Add(kShop, {"purchase", "subscription", "validate"});
  Ignored<void(Text, bool)>::Add(kShop, {"setNoAd"});
  Ignored<void(Text, Text)>::Add(kShop, {"updateSubscription"});
  Ignored<void(Text, Text)>::Add("com.pelmo.bruvogameshow.googlepay.GooglePayRequest", {"init"});
}

void AddAccounts() {
  constexpr const char* kSocial = "com.quillon.bruvo.template.PlinthFB";
  Ignored<bool()>::Add(kSocial, {"ISFacebookSupported", "isLogin", "isMessengerInstalled", "canShare2Messenger"});
  Ignored<Text()>::Add(kSocial, {"getToken", "getPromotionCodes"});
  Ignored<void()>::Add(kSocial, {"logout"});
  Ignored<void(Text)>::Add(kSocial, {"login", "logEventAchievedLevel"});
  Ignored<void(Text, Text)>::Add(kSocial, {"graphRequest", "logEvent"});
  Ignored<void(int, Text)>::Add(kSocial, {"fetchFriends"});
  Ignored<void(Text, Text, Text, int)>::Add(kSocial, {"sendRequest"});
  Ignored<void(Text, Text, Text, Text)>::Add(kSocial, {"invite", "share"});
  Ignored<void(Text, Text, Text, Text, Text, Text)>::Add(kSocial, {"share2Messenger"});
  Ignored<void(bool, Text)>::Add(kSocial, {"logEventCompletedTutorial"});

  constexpr const char* kClient = "com.pelmo.bruvogameshow.CloudClient";
  Ignored<void(int, Text, Text, Text, Text)>::Add(kClient, {"init"});
  Ignored<void(Text, Text)>::Add(kClient, {"setConfig"});
  Ignored<void(bool)>::Add(kClient, {"setDebug", "deleteAccount", "cancelDeleteAccount"});
  Ignored<bool()>::Add(kClient, {"isDebugMode"});
  Ignored<int()>::Add(kClient, {"getGameId"});
  Ignored<Text()>::Add(kClient, {"getDeviceId", "getSecretKey", "getInfo"});
  Ignored<void()>::Add(kClient, {"deviceLogin", "getCloudBindInfo", "deletePlayer"});
  Ignored<void(int)>::Add(kClient, {"deviceLogin"});
  Ignored<void(Text, Text, bool)>::Add(kClient, {"facebookLogin"});
  Ignored<void(int, bool)>::Add(kClient, {"downloadPlayer"});
  Ignored<void(Text, bool)>::Add(kClient, {"uploadPlayer"});

  constexpr const char* kCloud = "com.pelmo.bruvogameshow.BruvoCloud";
  Ignored<void(Text)>::Add(kCloud, {"start", "pullDeviceData"});
  Ignored<void(bool)>::Add(kCloud, {"setCloudUrl"});
  Ignored<bool()>::Add(kCloud, {"isAuthorized", "isTokenExpired"});
  Ignored<Text()>::Add(kCloud, {"getUserId"});
  Ignored<void()>::Add(kCloud, {"pullData", "deleteAccount", "cancelDeleteAccount", "getAccountStatus"});
  Ignored<void(Text, Text)>::Add(kCloud, {"authFacebook", "pushDeviceData"});
  Ignored<void(Text, bool)>::Add(kCloud, {"pushData"});

  constexpr const char* kCloudData = "com.pelmo.bruvogameshow.BruvoCloudData";
  Ignored<void(bool, Text)>::Add(kCloudData, {"start"});
  Ignored<void(Text, int)>::Add(kCloudData, {"createUid"});
  Ignored<void(int)>::Add(kCloudData, {"checkToken", "refreshStatus"});
  Ignored<void(Text, Text, Text, int, int)>::Add(kCloudData, {"bindFB"});
  Ignored<void()>::Add(kCloudData, {"getPlayer"});
  Ignored<void(int, int, Text)>::Add(kCloudData, {"uploadPlayer"});
  Ignored<void(Text)>::Add(kCloudData, {"deletePlayer"});
}

void AddStatistics() {
  constexpr const char* kStatistics = "com.pelmo.bruvogameshow.BruvoSta";
  Ignored<void()>::Add(kStatistics,
                       {"onAppDidEnterBackground", "onAppDidEnterForeground", "onFBLogout", "onFBInvites"});
  Ignored<void(Text)>::Add(kStatistics, {"start", "uploadRemotePushToken", "onAdShow", "onAdClick", "onAdCompleted",
                                         "onPage", "onUserData", "onFBSpread", "logTestData"});
  Ignored<void(Text, Text, Text, Text, Text)>::Add(kStatistics, {"startV2"});
  Ignored<bool()>::Add(kStatistics, {"shouldTrackAD"});
  Ignored<Text()>::Add(kStatistics, {"getPlatform", "getRemotePushToken", "getLaunchNotification"});
  Ignored<int()>::Add(kStatistics, {"getAppOpenTimes", "getLevelPlayTimes", "getLevelPlayTimesDaily"});
  Ignored<int(int)>::Add(kStatistics, {"getAdClicks", "getAdClicksDaily", "getAdCompleteds", "getAdCompletedsDaily"});
  Ignored<void(bool)>::Add(kStatistics, {"setIsPay", "onHideBanner"});
  Ignored<void(float, int, int, int, Text)>::Add(kStatistics, {"onPay"});
  Ignored<bool(Text, bool)>::Add(kStatistics, {"onShowBanner", "onBannerLoaded"});
  Ignored<void(int, bool, int)>::Add(kStatistics, {"onShowUI", "onClickUI", "onFBMessengerInvites"});
  Ignored<void(int, int, bool)>::Add(kStatistics, {"onAdPresent"});
  Ignored<void(Text, int, bool)>::Add(kStatistics, {"onAdPresentByToken"});
  Ignored<void(int, int, int, int, Text)>::Add(kStatistics, {"onAdQueryCount"});
  Ignored<void(Text, Text)>::Add(kStatistics,
                                 {"onEventBatch", "onEventModelEnter", "onEventModelLeave", "onEventModelAward"});
  Ignored<void(int, float, int)>::Add(kStatistics, {"onConsume"});
  Ignored<void(int, int, int)>::Add(kStatistics, {"onConsumeProp"});
  Ignored<void(int, Text)>::Add(kStatistics, {"onPlayLevel", "onQuitLevel"});
  Ignored<void(int, bool, int, Text)>::Add(kStatistics, {"onLevelEnd"});
  Ignored<void(Text, int, int)>::Add(kStatistics, {"onUserReviews", "testNetwork"});
  Ignored<void(int, int, int, int, int, Text)>::Add(kStatistics, {"onActivity"});
  Ignored<void(int, int, Text)>::Add(kStatistics, {"onEvent"});
  Ignored<void(int)>::Add(kStatistics, {"onFBLogin"});
  Ignored<void(int, int)>::Add(kStatistics, {"onFBSendGives", "onFBRequestHearts", "onFBAcceptHearts"});
  Ignored<void(int, double, double)>::Add(kStatistics, {"clientPushAwoke"});

  constexpr const char* kAnalytics = "com.bruvo.sdk.TA";
  Ignored<void(bool)>::Add(kAnalytics, {"userEnable"});
  Ignored<void()>::Add(kAnalytics, {"logout", "userDelete"});
  Ignored<void(Text)>::Add(kAnalytics, {"login", "setSuperProperties", "userSet", "userSetOnce", "userAdd",
                                        "userAppend", "userUnset", "setAccountId", "setUserType"});
  Ignored<void(Text, Text)>::Add(kAnalytics, {"track", "trackFirstEvent"});
  Ignored<void(Text, Text, Text)>::Add(kAnalytics, {"trackUpdatableEvent", "trackOverWritableEvent"});
  Ignored<Long()>::Add(kAnalytics, {"getSessionTime", "getLastEventSessionTime"});

  constexpr const char* kEvents = "com.quillon.bruvo.template.PlinthFirebase";
  Ignored<void(Text, Text)>::Add(kEvents, {"analyticsLogEvent", "setUserProperty", "setCrashlyticsCustomKey"});
  Ignored<void(Text)>::Add(kEvents, {"crashlyticsLog", "recordException", "removeDynamicLink"});
  Ignored<Text(Text, Text, Text, Text, bool)>::Add(kEvents, {"buildLink"});
  Ignored<Text()>::Add(kEvents, {"getDynamicLinks"});

  constexpr const char* kAttribution = "com.plinth.bruvo.PlinthAdjust";
  Ignored<void(Text)>::Add(kAttribution, {"adjustTrackEvent", "removeSessionCallbackParameter"});
  Ignored<void(Text, double, Text)>::Add(kAttribution, {"adjustTrackEventRevenue"});
  Ignored<void(Text, Text)>::Add(kAttribution, {"adjustTrackEventCallback", "addSessionCallbackParameter"});
  Ignored<void(Text, Text, Text, Text, Text)>::Add(kAttribution, {"adjustTrackUrl"});
  Ignored<void()>::Add(kAttribution, {"resetSessionCallbackParameters"});

  constexpr const char* kGroups = "com.plinth.bruvo.ABTest";
  Ignored<Text()>::Add(kGroups, {"getGroup"});
  Ignored<void()>::Add(kGroups, {"ackGroup"});
  Ignored<bool()>::Add(kGroups, {"isUndefined"});
  Ignored<int()>::Add(kGroups, {"getCode", "getVersionCode"});
  Ignored<void(int, int)>::Add(kGroups, {"updateCode"});
  Ignored<void(Text, Text)>::Add("com.bruvo.plintheventtracking.PlinthEventTracking", {"trackGameEvent"});

  constexpr const char* kTests = "com.bruvo.engage.te.domain.ABTestHelper";
  Ignored<void(Text, Text, Text, Long, bool)>::Add(kTests, {"initTEApi"});
  Ignored<void(Texts, Text, Text)>::Add(kTests, {"requestABTest", "requestActivity"});
  Ignored<bool(Text)>::Add(kTests, {"isInABTest"});
  Ignored<Text(Text)>::Add(kTests, {"getStrategyInfo", "getConfigParams", "getActivityConfigParams"});
  Ignored<void(Text)>::Add(kTests, {"setABTestOver", "setSystemActivate"});
  Ignored<void(int)>::Add(kTests, {"setLevel", "setClearLevel", "setLevelConsume", "setCohortDays", "setActiveDays"});
  Ignored<void(float)>::Add(kTests, {"setPayAmount", "setSinglePayAmount", "setOldPayAmount"});
  Ignored<void()>::Add(kTests, {"setAppActive"});
}

[[maybe_unused]] const bool s_registered = [] {
  AddGeneral();
  AddAdverts();
  AddPurchases();
  AddAccounts();
  AddStatistics();
  return true;
}();

}  // namespace
}  // namespace phone

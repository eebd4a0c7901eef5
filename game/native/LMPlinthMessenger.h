#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

struct BVPurchase;

// Hears whatever the phone has to say: a method for each message, which reads its one text and tells an event or the
// class whose answer it is. A message that nobody waits for is not even read.
//
// Who asks the phone for something listens with Nubra::HearOnce, and removes his listener when the answer has come.
class LMPlinthMessenger : public engine::Component {
 public:
  using Text = const std::string&;
  using TextEvent = engine::Event<Text>;
  using BoolEvent = engine::Event<bool>;
  using OptionalText = const std::optional<std::string>&;

  static inline bool applicationIsQuitting = false;  // from the end of the program on

  // --- The system
  static inline engine::Event<OptionalText, OptionalText> eventSystemAlert;  // tag and button
  static inline TextEvent eventNetworkInfo;
  static inline BoolEvent eventCountryVersion;
  static inline TextEvent eventOnTrimMemory;
  void systemAlertDidDismiss(Text message);
  void onNetworkInfo(Text message) { eventNetworkInfo.Raise(message); }
  void onCountryVersion(Text message) { eventCountryVersion.Raise(message == "true"); }
  void onTrimMemory(Text message) { eventOnTrimMemory.Raise(message); }
  void onAppQuit();

  // --- Notifications
  static inline TextEvent eventWillPresentNotification;
  static inline TextEvent eventDidReceiveNotification;
  static inline BoolEvent eventQueryNotificatonSetting;
  void willPresentNotification(Text message) { eventWillPresentNotification.Raise(message); }
  void didReceiveNotification(Text message) { eventDidReceiveNotification.Raise(message); }
  void onQueryNotificatonSetting(Text message) { eventQueryNotificatonSetting.Raise(message == "true"); }

  // --- Consent
  static inline TextEvent eventConsentDismiss;  // "1" is a yes
  // Whether the policy is shown; a delay; how often and how long players wait who came by themselves.
  static inline engine::Event<bool, float, float, float> eventShowPreAtt;
  static inline TextEvent eventAuthEnterGame;
  static inline TextEvent eventAttContinue;
  void onConsentDismissWithResult(Text message) { eventConsentDismiss.Raise(message); }
  void onShowPreAtt(Text message);
  void onAuthEnterGame(Text message) { eventAuthEnterGame.Raise(message); }
  void onAttContinue(Text message) { eventAttContinue.Raise(message); }
  void onCMPLoadResult(Text message);
  void onShowCMP(Text message);

  // --- Remote settings
  static inline BoolEvent eventFirebaseRemoteConfig;  // they have come, or won't
  void onDataDidChange(Text message);
  void onFirebaseRemoteConfig(Text message);

  // --- Sharing, rating, permissions, links
  static inline TextEvent eventPlinthShareResult;
  static inline TextEvent eventPlinthPermissionResult;
  static inline TextEvent eventGoogleReviewShowResult;
  static inline TextEvent eventGoogleReviewLoadResult;
  static inline TextEvent eventFirebaseShortUrl;
  static inline engine::Event<int, OptionalText> eventFirebaseDynamicLink;
  void onPlinthShareResult(Text message) { eventPlinthShareResult.Raise(message); }
  void onRequestPermissionsResult(Text message) { eventPlinthPermissionResult.Raise(message); }
  void onGoogleReviewShowResult(Text message) { eventGoogleReviewShowResult.Raise(message); }
  void onGoogleReviewLoadResult() { eventGoogleReviewLoadResult.Raise(""); }
  void onFirebaseShortUrl(Text message) { eventFirebaseShortUrl.Raise(message); }
  void onFirebaseDynamicLink(Text message);

  // --- Adverts: BVAd hears of each first
  static inline TextEvent eventBbannerShown;
  static inline TextEvent eventNativeAdShown;
  static inline TextEvent eventInterstitialShown;
  static inline TextEvent eventInterstitialClicked;
  static inline TextEvent eventInterstitialDismissed;
  static inline TextEvent eventRewardedVideoShown;
  void onBannerLoaded(Text message);
  void onBannerShown(Text message);
  void onBannerClicked(Text message);
  void onBbannerLoaded(Text message);
  void onBbannerShown(Text message);
  void onBbannerClicked(Text message);
  void onNativeAdLoaded(Text message);
  void onNativeAdShown(Text message);
  void onNativeAdClicked(Text message);
  void onInterstitialLoaded(Text message);
  void onInterstitialShown(Text message);
  void onInterstitialClicked(Text message);
  void onInterstitialDismissed(Text message);
  void onRewardedVideoLoaded(Text message);
  void onRewardedVideoShown(Text message);
  void onRewardedVideoClicked(Text message);
  void onRewardedVideoCompleted(Text message);
  void onRewardedVideoDismissed(Text message);
  void onSplashAdDidLoad(Text message);
  void onSplashAdDidShown(Text message);
  void onSplashAdDidClicked(Text message);
  void onSplashAdDidDismissed(Text message);
  void onSplashAdFinished();

  // --- Older adverts, by their token
  static inline TextEvent eventEcpmDidLaunch;
  static inline TextEvent eventStartInterstitialDidShow;
  static inline TextEvent eventStartInterstitialDidClick;
  static inline TextEvent eventStartInterstitialDidClose;
  static inline TextEvent eventInterstitialDidShow;
  static inline TextEvent eventInterstitialDidClick;
  static inline TextEvent eventInterstitialDidClose;
  static inline TextEvent eventStickeeDidShow;
  static inline TextEvent eventStickeeDidClick;
  static inline TextEvent eventMoreDidShow;
  static inline TextEvent eventMoreDidClick;
  static inline TextEvent eventBannerDidLoad;
  static inline TextEvent eventNativeXDismissed;
  static inline BoolEvent eventRewardedVideoResult;  // watched to its end
  void onEcpmLaunched(Text message) { eventEcpmDidLaunch.Raise(message); }
  void startInterstitialDidShow(Text message) { eventStartInterstitialDidShow.Raise(message); }
  void startInterstitialDidClick(Text message) { eventStartInterstitialDidClick.Raise(message); }
  void startInterstitialDidClose(Text message) { eventStartInterstitialDidClose.Raise(message); }
  void interstitialDidShow(Text message) { eventInterstitialDidShow.Raise(message); }
  void interstitialDidClick(Text message) { eventInterstitialDidClick.Raise(message); }
  void interstitialDidClose(Text message) { eventInterstitialDidClose.Raise(message); }
  void stickeeDidShow(Text message) { eventStickeeDidShow.Raise(message); }
  void stickeeDidClick(Text message) { eventStickeeDidClick.Raise(message); }
  void moreDidShow(Text message) { eventMoreDidShow.Raise(message); }
  void moreDidClick(Text message) { eventMoreDidClick.Raise(message); }
  void moreDidRefresh(Text message);
  void adDidLoad(Text message) { eventBannerDidLoad.Raise(message); }
  void onNativeXDismissed(Text message) { eventNativeXDismissed.Raise(message); }
  void videoDismiss(Text message);

  // --- Offers of others
  static inline TextEvent eventTapjoyContentReady;
  static inline TextEvent eventTapjoyContentDidAppear;
  static inline TextEvent eventTapjoyContentDidDisappear;
  static inline engine::Event<int> eventTapjoyAddCurrency;
  void tapjoyContentIsReady(Text message) { eventTapjoyContentReady.Raise(message); }
  void tapjoyContentDidAppear(Text message) { eventTapjoyContentDidAppear.Raise(message); }
  void tapjoyContentDidDisappear(Text message) { eventTapjoyContentDidDisappear.Raise(message); }
  void addTapjoyCurrency(Text message);

  // --- Purchases
  static inline BoolEvent eventIabSetupFinished;
  static inline engine::Event<const BVPurchase&, OptionalText> eventIabPurchaseFinished;  // an error, or none
  static inline engine::Event<const BVPurchase&> eventIabRestoreFinished;
  static inline TextEvent eventIabRestoreFailed;
  static inline TextEvent eventIabValidateFinished;
  static inline engine::Event<const std::optional<std::vector<BVPurchase>>&> eventIabSubscriptions;
  void onIabSetupFinished(Text message) { eventIabSetupFinished.Raise(message == "true"); }
  void productPurchaseSucceeded(Text message);
  void productPurchaseFailed(Text message);
  void productRestoreSucceeded(Text message);
  void productRestoreFailed(Text message) { eventIabRestoreFailed.Raise(message); }
  void productValidateSucceeded(Text message) { eventIabValidateFinished.Raise(message); }
  void onSubscriptions(Text message);

  // --- The social network
  static inline TextEvent eventPlatformLogin;
  static inline TextEvent eventPlatformFriends;
  static inline TextEvent eventPlatformShare;
  static inline TextEvent eventPlatformAppInvite;
  static inline TextEvent eventPlatformGameRequest;
  static inline TextEvent eventPlatformGraphRequest;
  static inline TextEvent eventPlatformPromotionCode;
  void onFBLogin(Text message) { eventPlatformLogin.Raise(message); }
  void onFBFriends(Text message) { eventPlatformFriends.Raise(message); }
  void onFBShare(Text message) { eventPlatformShare.Raise(message); }
  void onFBAppInvite(Text message) { eventPlatformAppInvite.Raise(message); }
  void onFBGameRequest(Text message) { eventPlatformGameRequest.Raise(message); }
  void onFBGraphRequest(Text message) { eventPlatformGraphRequest.Raise(message); }
  void onFBPromotionCode(Text message) { eventPlatformPromotionCode.Raise(message); }

  // --- Backups, as they once were
  static inline TextEvent eventCloudAuth;
  static inline TextEvent eventCloudPullData;
  static inline TextEvent eventCloudPushData;
  static inline TextEvent eventCloudPullDeviceData;
  static inline TextEvent eventCloudPushDeviceData;
  static inline TextEvent eventCloudDeleteAccount;
  static inline TextEvent eventCloudCancelDeleteAccount;
  static inline TextEvent eventCloudAccountStatusInfo;
  void onCloudAuth(Text message) { eventCloudAuth.Raise(message); }
  void onCloudPullData(Text message) { eventCloudPullData.Raise(message); }
  void onCloudPushData(Text message) { eventCloudPushData.Raise(message); }
  void onCloudPullDeviceData(Text message) { eventCloudPullDeviceData.Raise(message); }
  void onCloudPushDeviceData(Text message) { eventCloudPushDeviceData.Raise(message); }
  void onCloudDeleteAccount(Text message) { eventCloudDeleteAccount.Raise(message); }
  void onCloudCancelDeleteAccount(Text message) { eventCloudCancelDeleteAccount.Raise(message); }
  void onCloudGetAccountStatus(Text message) { eventCloudAccountStatusInfo.Raise(message); }
  // No message tells these.
  static inline TextEvent eventCloudDataCreateUid;
  static inline TextEvent eventCloudDataCheckToken;
  static inline TextEvent eventCloudDataRefreshStatus;
  static inline TextEvent eventCloudDataAuthFacebook;
  static inline TextEvent eventCloudDataGetPlayer;
  static inline TextEvent eventCloudDataUploadPlayer;
  static inline TextEvent eventCloudDataDeletePlayer;

  // --- Backups
  static inline TextEvent eventOnDeviceLogin;
  static inline TextEvent eventOnFacebookLogin;
  static inline TextEvent eventOnBindInfo;
  static inline TextEvent eventOnDeleteAccount;
  static inline TextEvent eventOnCancelDeleteAccount;
  static inline TextEvent eventOnUploadPlayer;
  static inline TextEvent eventOnDownloadPlayer;
  static inline TextEvent eventOnDeletePlayer;
  static inline TextEvent eventOnRefreshToken;
  void onDeviceLogin(Text message) { eventOnDeviceLogin.Raise(message); }
  void onFacebookLogin(Text message) { eventOnFacebookLogin.Raise(message); }
  void onBindInfo(Text message) { eventOnBindInfo.Raise(message); }
  void onDeleteAccount(Text message) { eventOnDeleteAccount.Raise(message); }
  void onCancelDeleteAccount(Text message) { eventOnCancelDeleteAccount.Raise(message); }
  void onUploadPlayer(Text message) { eventOnUploadPlayer.Raise(message); }
  void onDownloadPlayer(Text message) { eventOnDownloadPlayer.Raise(message); }
  void onDeletePlayer(Text message) { eventOnDeletePlayer.Raise(message); }
  void onRefreshToken(Text message) { eventOnRefreshToken.Raise(message); }

 protected:
  void OnQuit() override { applicationIsQuitting = true; }

 private:
  METHODS(systemAlertDidDismiss, onNetworkInfo, onCountryVersion, onTrimMemory, onAppQuit, willPresentNotification,
          didReceiveNotification, onQueryNotificatonSetting, onConsentDismissWithResult, onShowPreAtt, onAuthEnterGame,
          onAttContinue, onCMPLoadResult, onShowCMP, onDataDidChange, onFirebaseRemoteConfig, onPlinthShareResult,
          onRequestPermissionsResult, onGoogleReviewShowResult, onGoogleReviewLoadResult, onFirebaseShortUrl,
          onFirebaseDynamicLink, onBannerLoaded, onBannerShown, onBannerClicked, onBbannerLoaded, onBbannerShown,
          onBbannerClicked, onNativeAdLoaded, onNativeAdShown, onNativeAdClicked, onInterstitialLoaded,
          onInterstitialShown, onInterstitialClicked, onInterstitialDismissed, onRewardedVideoLoaded,
          onRewardedVideoShown, onRewardedVideoClicked, onRewardedVideoCompleted, onRewardedVideoDismissed,
          onSplashAdDidLoad, onSplashAdDidShown, onSplashAdDidClicked, onSplashAdDidDismissed, onSplashAdFinished,
          onEcpmLaunched, startInterstitialDidShow, startInterstitialDidClick, startInterstitialDidClose,
          interstitialDidShow, interstitialDidClick, interstitialDidClose, stickeeDidShow, stickeeDidClick, moreDidShow,
          moreDidClick, moreDidRefresh, adDidLoad, onNativeXDismissed, videoDismiss, tapjoyContentIsReady,
          tapjoyContentDidAppear, tapjoyContentDidDisappear, addTapjoyCurrency, onIabSetupFinished,
          productPurchaseSucceeded, productPurchaseFailed, productRestoreSucceeded, productRestoreFailed,
          productValidateSucceeded, onSubscriptions, onFBLogin, onFBFriends, onFBShare, onFBAppInvite, onFBGameRequest,
          onFBGraphRequest, onFBPromotionCode, onCloudAuth, onCloudPullData, onCloudPushData, onCloudPullDeviceData,
          onCloudPushDeviceData, onCloudDeleteAccount, onCloudCancelDeleteAccount, onCloudGetAccountStatus,
          onDeviceLogin, onFacebookLogin, onBindInfo, onDeleteAccount, onCancelDeleteAccount, onUploadPlayer,
          onDownloadPlayer, onDeletePlayer, onRefreshToken)
};

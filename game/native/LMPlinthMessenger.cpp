#include "game/native/LMPlinthMessenger.h"

#include "engine/scene/Register.h"
#include "engine/scene/World.h"

COMPONENT(LMPlinthMessenger)

void LMPlinthMessenger::systemAlertDidDismiss(Text) {}
void LMPlinthMessenger::onAppQuit() { engine::World::RequestQuit(); }
void LMPlinthMessenger::onShowPreAtt(Text) {}
void LMPlinthMessenger::onCMPLoadResult(Text) {}
void LMPlinthMessenger::onShowCMP(Text) {}
void LMPlinthMessenger::onDataDidChange(Text) {}

void LMPlinthMessenger::onFirebaseRemoteConfig(Text message) {
  if (message == "1" || message == "0") eventFirebaseRemoteConfig.Raise(message == "1");
}

void LMPlinthMessenger::onFirebaseDynamicLink(Text) {}

void LMPlinthMessenger::onBannerLoaded(Text) {}
void LMPlinthMessenger::onBannerShown(Text) {}
void LMPlinthMessenger::onBannerClicked(Text) {}
void LMPlinthMessenger::onBbannerLoaded(Text) {}
void LMPlinthMessenger::onBbannerShown(Text message) { eventBbannerShown.Raise(message); }
void LMPlinthMessenger::onBbannerClicked(Text) {}
void LMPlinthMessenger::onNativeAdLoaded(Text) {}
void LMPlinthMessenger::onNativeAdShown(Text message) { eventNativeAdShown.Raise(message); }
void LMPlinthMessenger::onNativeAdClicked(Text) {}
void LMPlinthMessenger::onInterstitialLoaded(Text) {}
void LMPlinthMessenger::onInterstitialShown(Text message) { eventInterstitialShown.Raise(message); }
void LMPlinthMessenger::onInterstitialClicked(Text message) { eventInterstitialClicked.Raise(message); }
void LMPlinthMessenger::onInterstitialDismissed(Text message) { eventInterstitialDismissed.Raise(message); }
void LMPlinthMessenger::onRewardedVideoLoaded(Text) {}
void LMPlinthMessenger::onRewardedVideoShown(Text message) { eventRewardedVideoShown.Raise(message); }
void LMPlinthMessenger::onRewardedVideoClicked(Text) {}
void LMPlinthMessenger::onRewardedVideoCompleted(Text) {}
void LMPlinthMessenger::onRewardedVideoDismissed(Text) {}
void LMPlinthMessenger::onSplashAdDidLoad(Text) {}
void LMPlinthMessenger::onSplashAdDidShown(Text) {}
void LMPlinthMessenger::onSplashAdDidClicked(Text) {}
void LMPlinthMessenger::onSplashAdDidDismissed(Text) {}
void LMPlinthMessenger::onSplashAdFinished() {}

void LMPlinthMessenger::moreDidRefresh(Text) {}

void LMPlinthMessenger::videoDismiss(Text message) {
  if (message != "2") eventRewardedVideoResult.Raise(message == "1");
}

void LMPlinthMessenger::addTapjoyCurrency(Text) {}
void LMPlinthMessenger::productPurchaseSucceeded(Text) {}
void LMPlinthMessenger::productPurchaseFailed(Text) {}
void LMPlinthMessenger::productRestoreSucceeded(Text) {}
void LMPlinthMessenger::onSubscriptions(Text) {}

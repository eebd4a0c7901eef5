#include "game/native/KQJni_Android.h"

#include "engine/core/AtStart.h"
#include "game/framework/logs/DebugUtil.h"
#include "game/native/NativeClass.h"

using Bridge = NativeClass<"com.quillon.bruvo.template.KQJni">;
using GameShow = NativeClass<"com.pelmo.bruvogameshow.BruvoGameShow">;
using PrivacyPages = NativeClass<"com.bruvo.privacy.BVSpreadPrivacyPolicy">;
using Activity = NativeClass<"currentActivity">;

bool KQJni_Android::IsTestOn(std::string_view key) { return Bridge::Call<bool>("isTestOn", key); }
AT_START { DebugUtil::IsTestOn = &KQJni_Android::IsTestOn; };

std::string KQJni_Android::GetAppVersion() { return Bridge::Call<std::string>("getAppVersion"); }
int KQJni_Android::GetAppVersionCode() { return Bridge::Call<int>("getAppVersionCode"); }
std::string KQJni_Android::GetAppId() { return Bridge::Call<std::string>("getAppID"); }
std::string KQJni_Android::GetAppStoreName() { return Bridge::Call<std::string>("getAppStoreName"); }
std::string KQJni_Android::GetBundleDisplayName() { return Bridge::Call<std::string>("getBundleDisplayName"); }
std::string KQJni_Android::GetDeviceId() { return Bridge::Call<std::string>("getDeviceId"); }
std::string KQJni_Android::GetCountryCode() { return Bridge::Call<std::string>("getCountryCode"); }
std::string KQJni_Android::GetLanguageCode() { return Bridge::Call<std::string>("getLanguageCode"); }
void KQJni_Android::DoInitSdk() { Bridge::Call("doInitSdk"); }
bool KQJni_Android::HasPermission(Text permission) { return Bridge::Call<bool>("hasPermission", permission); }
void KQJni_Android::SaveToAlbumWithFile(Text filepath) { Bridge::Call("saveToAlbumWithFile", filepath); }
void KQJni_Android::SetBackgroundModeEnable(bool isEnable) { GameShow::Call("setBackgroundModeEnable", isEnable); }
void KQJni_Android::LogEvent(Text eventId) { Bridge::Call("logEvent", eventId); }
void KQJni_Android::Vibrate() { Bridge::Call("vibrate"); }
void KQJni_Android::OnBackPressed() { Activity::Call("onBackPressed"); }

double KQJni_Android::GetServerTime() { return GameShow::Call<double>("getServerTime"); }
bool KQJni_Android::IsTimeAvailable() { return GameShow::Call<bool>("isTimeAvailable"); }

void KQJni_Android::ShowPrivacyPolicy() { Bridge::Call("showPrivacyPolicy"); }
void KQJni_Android::ShowPP() { PrivacyPages::Call("showPP"); }
void KQJni_Android::ShowTerms() { PrivacyPages::Call("showTerms"); }
void KQJni_Android::GotoRateApp() { Bridge::Call("gotoRateApp"); }
void KQJni_Android::GotoAppStore(Text packageName) { Bridge::Call("gotoAppStore", packageName); }
bool KQJni_Android::IsAppInstalled(Text packageName) { return Bridge::Call<bool>("isAppInstalled", packageName); }
bool KQJni_Android::OpenApp(Text packageName) { return Bridge::Call<bool>("openApp", packageName); }
void KQJni_Android::OpenURL(Text address) { Activity::Call("openURL", address); }

void KQJni_Android::SetNotification(Text body, Text title, int seconds, int nid) {
  Bridge::Call("setNotificationNew", body, title, seconds, nid);
}
void KQJni_Android::CancelNotification(int nid) { Bridge::Call("cancelNotificationNew", nid); }
void KQJni_Android::CancelAllNotification() { Bridge::Call("cancelAllNotificationNew"); }
void KQJni_Android::QueryNotificationSetting() { Bridge::Call("queryNotificationSetting"); }
void KQJni_Android::DoNotificationAuthorization() { Bridge::Call("doNotificationAuthorization"); }

void KQJni_Android::Toast(Text message) { Bridge::Call("toast", message); }
void KQJni_Android::ShowSystemAlert(Text title, Text message, Text ok) {
  Bridge::Call("showSystemAlert", title, message, ok);
}
void KQJni_Android::ShowSystemAlert(Text title, Text message, Text cancel, Text others, Text tag) {
  Bridge::Call("showSystemAlertV2", title, message, cancel, others, tag);
}
void KQJni_Android::ShowProgress(Text message) { Bridge::Call("showProgress", message); }
void KQJni_Android::DismissProgress() { Bridge::Call("dismissProgress"); }
void KQJni_Android::ShowLoadingIndicator() { Bridge::Call("showLoadingIndicator"); }
void KQJni_Android::HideLoadingIndicator() { Bridge::Call("hideLoadingIndicator"); }

void KQJni_Android::ShowAD(bool show, bool top, int tracker, Text token) {
  Bridge::Call("showAD", show, top, tracker, token);
}
void KQJni_Android::ShowAD(float hBannerTime, bool show, bool top, int tracker, Text nToken, Text hToken) {
  Bridge::Call("showBanner", hBannerTime, show, top, tracker, nToken, hToken);
}
float KQJni_Android::GetAdHeight() { return Bridge::Call<float>("getAdHeight"); }
int KQJni_Android::GetSafeAreaBottom() { return Bridge::Call<int>("getSafeAreaBottom"); }

void KQJni_Android::ShowStartInterstitial(Text token) { Bridge::Call("showStartInterstitial", token); }
void KQJni_Android::CacheStartInterstitial() { Bridge::Call("cacheStartInterstitial"); }
bool KQJni_Android::HasInterstitial() { return Bridge::Call<bool>("hasInterstitial"); }
void KQJni_Android::ShowInterstitial(Text token) { Bridge::Call("showInterstitial", token); }
void KQJni_Android::CacheInterstitial() { Bridge::Call("cacheInterstitial"); }
bool KQJni_Android::IsInterstritialReady() { return Bridge::Call<bool>("isInterstritialReady"); }
bool KQJni_Android::IsInterstritialOnlyReady() { return Bridge::Call<bool>("isInterstritialOnlyReady"); }
bool KQJni_Android::IsRewardedInterstritialOnlyReady() {
  return Bridge::Call<bool>("isRewardedInterstritialOnlyReady");
}
void KQJni_Android::CacheInterstritialOnly() { Bridge::Call("cacheInterstritialOnly"); }
void KQJni_Android::CacheRewardedInterstritialOnly() { Bridge::Call("cacheRewardedInterstritialOnly"); }
void KQJni_Android::ShowInterstritial(Text token) { Bridge::Call("showInterstritial", token); }
void KQJni_Android::ShowInterstritialOnly(Text token) { Bridge::Call("showInterstritialOnly", token); }
void KQJni_Android::ShowRewardedInterstritialOnly(Text token) { Bridge::Call("showRewardedInterstritialOnly", token); }
void KQJni_Android::ShowStickee(int position, Text token) { Bridge::Call("showStickee", position, token); }
void KQJni_Android::CacheStickee() { Bridge::Call("cacheStickee"); }
void KQJni_Android::HideStickee() { Bridge::Call("hideStickee"); }
bool KQJni_Android::HasBruvoInterstitialOnly() { return Bridge::Call<bool>("hasBruvoInterstitialOnly"); }
void KQJni_Android::ShowBruvoInterstitialOnly() { Bridge::Call("showBruvoInterstitialOnly"); }
bool KQJni_Android::IsCBVideoReady() { return Bridge::Call<bool>("isRewardedVideoReady"); }
void KQJni_Android::ShowCBVideo(Text videoToken, Text interstitialToken) {
  Bridge::Call("showRewardedVideo", videoToken, interstitialToken);
}
bool KQJni_Android::HasCBInterstitial() { return Bridge::Call<bool>("hasCBInterstitial"); }
void KQJni_Android::CacheCBInterstritial() { Bridge::Call("cacheCBInterstritial"); }
void KQJni_Android::LoadChartBoost(Text token) { Bridge::Call("loadChartBoost", token); }
bool KQJni_Android::HasChartboostOnly() { return Bridge::Call<bool>("hasChartboostOnly"); }
void KQJni_Android::ShowChartboostOnly(Text token) { Bridge::Call("showChartboostOnly", token); }
bool KQJni_Android::IsChargingBoostOpen() { return Bridge::Call<bool>("isChargingBoostOpen"); }
void KQJni_Android::ShowChargingBoostAlert() { Bridge::Call("showChargingBoostAlert"); }
void KQJni_Android::OpenChargingBoostDirectly() { Bridge::Call("openChargingBoostDirectly"); }
bool KQJni_Android::HasTapjoyRewards() { return Bridge::Call<bool>("hasTapjoyRewards"); }
void KQJni_Android::CacheTapjoyRewards() { Bridge::Call("cacheTapjoyRewards"); }
void KQJni_Android::ShowTapjoyRewards() { Bridge::Call("showTapjoyRewards"); }
void KQJni_Android::TapjoyActionComplete(Text actionId) { Bridge::Call("tapjoyActionComplete", actionId); }
void KQJni_Android::SetInnerNativeTokens(Text exitToken, Text pauseToken) {
  Bridge::Call("setInnerNativeTokens", exitToken, pauseToken);
}
void KQJni_Android::SetPauseInterstitialToken(Text pauseToken) {
  Bridge::Call("setPauseInterstitialToken", pauseToken);
}
void KQJni_Android::SetWillShowPauseInterstitial(bool bShow) { Bridge::Call("setWillShowPauseInterstitial", bShow); }
void KQJni_Android::SetStartupInterstitialToken(Text token) { Bridge::Call("setStartupInterstitialToken", token); }
void KQJni_Android::SetWillShowStartupInterstitial(bool bShow) {
  Bridge::Call("setWillShowStartupInterstitial", bShow);
}

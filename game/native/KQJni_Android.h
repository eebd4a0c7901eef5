#pragma once
#include <string>
#include <string_view>

// The phone's general services, a call each.
class KQJni_Android {
 public:
  using Text = const std::string&;

  // Whether a test switch is on, asked anew each time.
  static bool IsTestOn(std::string_view key);
  // The switch without a name: whoever works on the game tries it out.
  static bool IsTesting() { return IsTestOn(""); }

  // --- The application and the device
  static std::string GetAppVersion();  // "1.7.52"
  static int GetAppVersionCode();
  static std::string GetAppId();
  static std::string GetAppStoreName();
  static std::string GetBundleDisplayName();
  static std::string GetDeviceId();
  static std::string GetCountryCode();  // two letters
  static std::string GetLanguageCode();
  static void DoInitSdk();
  static bool HasPermission(Text permission);
  static void SaveToAlbumWithFile(Text filepath);
  static void SetBackgroundModeEnable(bool isEnable);
  static void LogEvent(Text eventId);
  static void Vibrate();
  static void OnBackPressed();

  // A clock that no player can turn, in seconds, and whether it has been set.
  static double GetServerTime();
  static bool IsTimeAvailable();

  // --- Pages and shops
  static void ShowPrivacyPolicy();
  static void ShowPP();
  static void ShowTerms();
  static void GotoRateApp();
  static void GotoAppStore(Text packageName);
  static bool IsAppInstalled(Text packageName);
  static bool OpenApp(Text packageName);
  static void OpenURL(Text address);  // a web page or a mail

  // --- Reminders, shown when they are due, also while the game is away. One of the same id takes the other's place.
  static void SetNotification(Text body, Text title, int seconds, int nid);
  static void CancelNotification(int nid);
  static void CancelAllNotification();
  static void QueryNotificationSetting();  // answered by onQueryNotificatonSetting
  static void DoNotificationAuthorization();

  // --- Notes over the game
  static void Toast(Text message);
  static void ShowSystemAlert(Text title, Text message, Text ok);
  static void ShowSystemAlert(Text title, Text message, Text cancel, Text others, Text tag);
  static void ShowProgress(Text message);
  static void DismissProgress();
  static void ShowLoadingIndicator();
  static void HideLoadingIndicator();

  // --- The banner, and room for the system's own things; in pixels
  static void ShowAD(bool show, bool top, int tracker, Text token);
  static void ShowAD(float hBannerTime, bool show, bool top, int tracker, Text nToken, Text hToken);
  static float GetAdHeight();
  static int GetSafeAreaBottom();

  // --- Older adverts
  static void ShowStartInterstitial(Text token);
  static void CacheStartInterstitial();
  static bool HasInterstitial();
  static void ShowInterstitial(Text token);
  static void CacheInterstitial();
  static bool IsInterstritialReady();
  static bool IsInterstritialOnlyReady();
  static bool IsRewardedInterstritialOnlyReady();
  static void CacheInterstritialOnly();
  static void CacheRewardedInterstritialOnly();
  static void ShowInterstritial(Text token);
  static void ShowInterstritialOnly(Text token);
  static void ShowRewardedInterstritialOnly(Text token);
  static void ShowStickee(int position, Text token);
  static void CacheStickee();
  static void HideStickee();
  static bool HasBruvoInterstitialOnly();
  static void ShowBruvoInterstitialOnly();
  static bool IsCBVideoReady();
  static void ShowCBVideo(Text videoToken, Text interstitialToken);
  static bool HasCBInterstitial();
  static void CacheCBInterstritial();
  static void LoadChartBoost(Text token);
  static bool HasChartboostOnly();
  static void ShowChartboostOnly(Text token);
  static bool IsChargingBoostOpen();
  static void ShowChargingBoostAlert();
  static void OpenChargingBoostDirectly();
  static bool HasTapjoyRewards();
  static void CacheTapjoyRewards();
  static void ShowTapjoyRewards();
  static void TapjoyActionComplete(Text actionId);
  static void SetInnerNativeTokens(Text exitToken, Text pauseToken);
  static void SetPauseInterstitialToken(Text pauseToken);
  static void SetWillShowPauseInterstitial(bool bShow);
  static void SetStartupInterstitialToken(Text token);
  static void SetWillShowStartupInterstitial(bool bShow);
};

#pragma once
#include "game/native/NativeClass.h"

// The adverts of the phone, a call each.
class BVAd_Android {
 public:
  // Kinds of adverts; a set of them is a number.
  enum class AdType {
    Unknown = 0,
    Banner = 1,
    Hbanner = 2,
    Bbanner = 4,  // a big one, somewhere on the screen
    Interstitial = 8,
    RewardedVideo = 16,
    Native = 32,
    Splash = 64
  };
  // How well they pay; 0 asks for any.
  enum class CacheGroupGrade { Default = 0, Hight = 1, Middle = 2, Low = 4 };
  enum class NativeAnimation { None = 65535, Top = 0, Left = 1, Bottom = 2, Right = 3 };
  // Who brings them; also sets.
  enum class Platform {
    Unknown = 0,
    Adsense = 1,
    Facebook = 2,
    IronSource = 4,
    Tapjoy = 8,
    Mopub = 16,
    Plinth = 32,
    Vungle = 64,
    Chartboost = 128,
    Mmedia = 256,
    Adcolony = 512,
    MobVista = 1024,
    Tencent = 2048,
    Inmobi = 4096,
    IronSource2 = 8192
  };
  using Text = const std::string&;

  static void Launch() { Phone::Call("launcheEcpm"); }
  static void SetAutoLaunch(bool b) { Phone::Call("setAutoLaunchEcpm", b); }
  static bool DeviceIsTablet() { return NativeClass<"com.plinth.bruvo.PlinthAd">::Call<bool>("deviceIsTablet"); }

  // --- What is there to be shown, by its place
  static bool HasAdWithGrades(std::int64_t grades, Text placement) {
    return Phone::Call<bool>("hasAdWithGrades", grades, placement);
  }
  static bool HasAdWithPlatforms(Text placement, std::int64_t platforms) {
    return Phone::Call<bool>("hasAdWithPlatforms", placement, platforms);
  }
  static int AdCacheCount(AdType adType) { return Phone::Call<int>("cacheCount", adType); }
  static int AdCacheCountWithGrades(AdType adType, std::int64_t grades) {
    return Phone::Call<int>("cacheCountWithGrades", adType, grades);
  }
  static bool HasInterstitialWithGrades(std::int64_t grades, Text placement) {
    return Phone::Call<bool>("hasInterstitialWithGrades", grades, placement);
  }
  static bool HasRewardedVideoWithGrades(std::int64_t grades) {
    return Phone::Call<bool>("hasRewardedVideoWithGrades", grades);
  }
  static bool HasADMobInterstitialOnly(Text placement) {
    return Phone::Call<bool>("hasADMobInterstitialOnly", placement);
  }
  static bool IsVideoOnlyReady() { return Phone::Call<bool>("isVideoOnlyReady"); }
  static bool IsAdPresent() { return Phone::Call<bool>("isAdPresent"); }  // on the screen

  // --- What the phone keeps ready
  static void EnablePlacement(Text placement, bool enable) { Phone::Call("enableEcpmPlacement", placement, enable); }
  static void EnablePlacementSubs(Text placement) { Phone::Call("enablePlacementSubs", placement); }  // load more
  static void OverrideSchedualInterval(double seconds) {
    Phone::Call("overrideSchedualInterval", static_cast<std::int64_t>(seconds * 1000));
  }
  static void OverridePlacementSaturation(Text placement, std::int64_t saturation) {
    Phone::Call("overridePlacementSaturation", placement, saturation);
  }

  // --- Big banners, in a part of the screen
  static bool HasBbanner(Text placement) { return Phone::Call<bool>("hasBbanner", placement); }
  static void ShowBbanner(Text token, float x, float y, float w, float h, Text placement, bool opengl) {
    Phone::Call("showBbanner", token, placement, x, y, w, h, opengl);
  }
  static void HideBbanner(Text placement, bool clean) { Phone::Call("hideBbanner", placement, clean); }
  static void ResumeBbanner(Text placement, Text token) { Phone::Call("resumeBbanner", placement, token); }

  // --- Adverts that look like the game
  static bool HasNativeAd() { return Phone::Call<bool>("hasNativeAd"); }
  static bool HasNativeAdEcpm() { return Phone::Call<bool>("hasNativeAdEcpm"); }
  static bool HasNativeAdSpread() { return Phone::Call<bool>("hasNativeAdSpread"); }
  static bool HasNativeAdWithGrades(std::int64_t grades) { return Phone::Call<bool>("hasNativeAdWithGrades", grades); }
  static void SetNativeAdRect(float x, float y, float w, float h) { Phone::Call("setNativeAdRect", x, y, w, h); }
  static void ShowNativeAd(Text theme, Text token) { Phone::Call("showNativeAd", theme, token); }
  static void HideNativeAd(bool cleanup) { Phone::Call("hideNativeAd", cleanup); }
  static void DoPresentAnimation(NativeAnimation animation, float duration) {
    if (animation != NativeAnimation::None) Phone::Call("doPresentAnimation", animation, duration);
  }
  static bool HasNativeAdX() { return Phone::Call<bool>("hasNativeAdX"); }
  static bool HasNativeAdXEcpm() { return Phone::Call<bool>("hasNativeAdXEcpm"); }
  static bool HasNativeAdXSpread() { return Phone::Call<bool>("hasNativeAdXSpread"); }
  static void ShowNativeAdX(Text theme, Text token, int pos) { Phone::Call("showNativeAdX", theme, token, pos); }
  static void CloseNativeAdX() { Phone::Call("closeNativeAdX"); }
  static bool HasNativeAdExit() { return Phone::Call<bool>("hasNativeAdExit"); }
  static bool HasNativeAdExitEcpm() { return Phone::Call<bool>("hasNativeAdExitEcpm"); }
  static bool HasNativeAdExitSpread() { return Phone::Call<bool>("hasNativeAdExitSpread"); }
  static void SetNativeAdRectExit(float x, float y, float w, float h) {
    Phone::Call("setNativeAdRectExit", x, y, w, h);
  }
  static void ShowNativeAdExit() { Phone::Call("showNativeAdExit"); }
  static void ShowNativeAdExit(Text theme, Text token) { Phone::Call("showNativeAdExit", theme, token); }
  static void HideNativeAdExit(bool cleanup) { Phone::Call("hideNativeAdExit", cleanup); }

  // --- Adverts that cover the game
  static void ShowAdWithPlatforms(Text token, Text placement, std::int64_t platforms) {
    Phone::Call("showAdWithPlatforms", token, placement, platforms);
  }
  static void ShowADMobInterstitialOnly(Text token, Text placement) {
    Phone::Call("showADMobInterstitialOnly", token, placement);
  }
  static void ShowVideoOnly(Text token) { Phone::Call("showVideoOnly", token); }
  static void ShowSplashAd(Text token) { Phone::Call("showSplashAd", token); }
  static int GetSplashAdStatus() { return Phone::Call<int>("getSplashAdStatus"); }

  // --- Whether the player agrees to what adverts collect
  static bool NeedConsent() { return Phone::Call<bool>("needConsent"); }
  static void ShowConsent() { Phone::Call("showConsent"); }
  static void GrantConsent() { Phone::Call("grantConsent"); }
  static void RevokeConsent() { Phone::Call("revokeConsent"); }

 private:
  using Phone = NativeClass<"com.quillon.bruvo.template.KQJni">;
};

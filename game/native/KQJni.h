#pragma once
#include <vector>

#include "engine/core/Shapes.h"
#include "game/native/KQJni_Android.h"

// The last request for the banner.
struct KQBannerData {
  int tracker = 0;
  bool top = false;
  bool visible = false;  // never when the player has bought adverts off
  std::string token;
};

// The phone's general services as the game uses them.
class KQJni : public KQJni_Android {
 public:
  // Set by whoever sends the player away from the game himself: to an advert, a purchase, a share. The next return is
  // then not taken for the player's own, and clears it.
  static inline bool IsPausedByApp = false;

  // --- Adverts; those that the game shows by itself never come to players who bought them off.
  static const KQBannerData& GetBanner() { return s_banner; }
  static void ShowAD(bool show, bool top, Text token, int tracker);
  static void ShowAD(float hBannerDuration, bool show, bool top, int tracker, Text nToken, Text hToken);
  static void ShowStartInterstitial(Text token);
  static void CacheStartInterstitial();
  static void ShowInterstitial(Text token);
  static void CacheInterstitial();
  static void ShowStickee(int position, Text token);
  static void CacheStickee();
  static void ShowInterstritial(Text token);
  static void ShowInterstritialOnly(Text token);
  static void ShowRewardedInterstritialOnly(Text token);
  // One kind or the other, as often as a remote setting says.
  static void ShowInterstritialAuto(Text cbToken, Text interToken);

  // --- Room on the screen, in canvas units
  static float GetAdHeight();
  static bool IsIphoneX();  // something is cut out of the screen
  static engine::Rect GetSafetyArea(bool scaled);

  static void OpenMail(Text address) { OpenURL("mailto:" + address); }
  static void Toast(Text message);  // none for an empty one
  static void ShowSystemAlert(Text title, Text message, Text ok);
  static void ShowSystemAlert(Text title, Text message, Text cancel, Text tag, Text others);

  // --- Purchases
  static bool IsIAPNoAD();  // adverts were bought off
  static bool IsIAPSupported();
  static bool IsSubscriptionInited();
  static void Startpurchase(Text pid);
  static void StartSubscription(Text pid);
  static void Restore();
  static void ValidateIAPIds(const std::vector<std::string>& ids);
  static std::string GetSubscriptions();

  // --- What no phone of ours has
  static bool IsRateApiAvaliable() { return false; }
  static bool IsIpad() { return false; }
  static float GetScreenScale() { return 1; }
  static bool IsPreviewVersionOn() { return false; }
  static bool IsLowEndDevice() { return false; }
  static bool IsHapticFeedBackSupported() { return false; }
  static void HapticFeedBackOccurre(int) {}
  static void EnableTapjoyRewards(bool) {}
  static void CacheAppStore(Text) {}

 private:
  static inline KQBannerData s_banner;
};

#include "game/native/KQJni.h"

#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/ui/layout/SafeArea.h"
#include "game/framework/Utils.h"
#include "game/native/LMPlinthMessenger.h"
#include "game/native/Platform.h"
#include "game/native/VoAppConfig.h"
#include "game/native/billing/BVIAP.h"

void KQJni::ShowAD(bool show, bool top, Text token, int tracker) {
  s_banner = {tracker, top, show && !IsIAPNoAD(), token};
  KQJni_Android::ShowAD(s_banner.visible, top, tracker, token);
}
void KQJni::ShowAD(float hBannerDuration, bool show, bool top, int tracker, Text nToken, Text hToken) {
  KQJni_Android::ShowAD(hBannerDuration, show && !IsIAPNoAD(), top, tracker, nToken, hToken);
}

void KQJni::ShowStartInterstitial(Text token) {
  if (IsIAPNoAD()) {  // whoever waits for its end goes on
    if (const auto messenger = Platform::PlinthMessenger()) messenger->startInterstitialDidClose(token);
  } else {
    KQJni_Android::ShowStartInterstitial(token);
  }
}
void KQJni::CacheStartInterstitial() {
  if (!IsIAPNoAD()) KQJni_Android::CacheStartInterstitial();
}
void KQJni::ShowInterstitial(Text token) {
  if (!IsIAPNoAD()) KQJni_Android::ShowInterstitial(token);
}
void KQJni::CacheInterstitial() {
  if (!IsIAPNoAD()) KQJni_Android::CacheInterstitial();
}
void KQJni::ShowStickee(int position, Text token) {
  if (!IsIAPNoAD()) KQJni_Android::ShowStickee(position, token);
}
void KQJni::CacheStickee() {
  if (!IsIAPNoAD()) KQJni_Android::CacheStickee();
}

void KQJni::ShowInterstritial(Text token) {
  IsPausedByApp = true;
  KQJni_Android::ShowInterstritial(token);
}
void KQJni::ShowInterstritialOnly(Text token) {
  IsPausedByApp = true;
  KQJni_Android::ShowInterstritialOnly(token);
}
void KQJni::ShowRewardedInterstritialOnly(Text token) {
  IsPausedByApp = true;
  KQJni_Android::ShowRewardedInterstritialOnly(token);
}

void KQJni::ShowInterstritialAuto(Text cbToken, Text interToken) {
  const float rate = VoAppConfig::GetCBInterstitialRate();
  if (rate != 0) {
    if (!HasCBInterstitial()) CacheCBInterstritial();
    if (engine::Random::Unit() <= rate && HasCBInterstitial()) {
      LoadChartBoost(cbToken);
      return;
    }
  }
  if (rate != 1) ShowInterstritialOnly(interToken);
}

float KQJni::GetAdHeight() { return KQJni_Android::GetAdHeight() / Utils::GetCanvasScaleY(); }

bool KQJni::IsIphoneX() {
  return engine::SafeArea::Get().size != engine::Camera::ScreenSize() || GetSafeAreaBottom() != 0;
}

engine::Rect KQJni::GetSafetyArea(bool) {
  const engine::Rect safe = engine::SafeArea::Get();
  const float screen = engine::Camera::ScreenSize().y;
  const float scale = Utils::GetCanvasScaleY();
  return {{0, (screen - safe.Max().y) / scale},
          {safe.size.x / scale, (safe.size.y - static_cast<float>(GetSafeAreaBottom())) / scale}};
}

void KQJni::Toast(Text message) {
  if (!message.empty()) KQJni_Android::Toast(message);
}
void KQJni::ShowSystemAlert(Text title, Text message, Text ok) { KQJni_Android::ShowSystemAlert(title, message, ok); }
void KQJni::ShowSystemAlert(Text title, Text message, Text cancel, Text tag, Text others) {
  KQJni_Android::ShowSystemAlert(title, message, cancel, others, tag);
}

bool KQJni::IsIAPNoAD() { return BVIAP::IsIAPNoAD(); }
bool KQJni::IsIAPSupported() { return BVIAP::IsIAPSupported(); }
bool KQJni::IsSubscriptionInited() { return BVIAP::IsSubscriptionInited(); }
void KQJni::Startpurchase(Text pid) { BVIAP::StartPurchase(pid); }
void KQJni::StartSubscription(Text pid) { BVIAP::StartSubscription(pid); }
void KQJni::Restore() { BVIAP::Restore(); }
void KQJni::ValidateIAPIds(const std::vector<std::string>& ids) { BVIAP::ValidateIAPIds(ids); }
std::string KQJni::GetSubscriptions() { return BVIAP::GetSubscriptions(); }

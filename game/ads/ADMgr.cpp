#include "game/ads/ADMgr.h"

// Until the gates and the phone's adverts are there, nothing shows.
AdType AdGate::GetBannerType(int) const { return AdType::CoolDownTime; }
AdType AdGate::GetBBannerType(int) const { return AdType::CoolDownTime; }
AdType AdGate::GetInterstitialADType(int) { return AdType::CoolDownTime; }
AdType AdGate::GetCrossPromotionADType(int) const { return AdType::CoolDownTime; }
AdType AdGate::GetVideoADType(int) { return AdType::CoolDownTime; }
bool AdGate::AskForABanner(int, bool) { return false; }
bool AdGate::AskForABBanner(int, bool) { return false; }
bool AdGate::AskForAnInterstitial(int, bool) { return false; }
bool AdGate::AskForAVideo(int, bool) { return false; }
int AdGate::GetCoolDownTime(int) const { return 0; }

ADMgr::ADMgr() = default;
ADMgr::~ADMgr() = default;
void ADMgr::ShowBanner(int) {}
void ADMgr::HideBanner() {}
bool ADMgr::IsBannerDisplay() { return false; }
void ADMgr::PauseBanner() {}
void ADMgr::ResumeBanner() {}
void ADMgr::PauseBbanner() {}
void ADMgr::ResumeBbanner() {}
bool ADMgr::ShowInterstitialAD(int, float) { return false; }
float ADMgr::GetInterstitialAdDelay(int) const { return 0.3f; }
bool ADMgr::ShowVideoAD(int, bool) { return false; }
void ADMgr::AddRewardVideoListener(int, const OnRewardVideoCallback&) {}
void ADMgr::RemoveRewardVideoListener(int) {}
int ADMgr::AddAdFillChangedListener(const OnAdFillChangedCallback&) { return 0; }
void ADMgr::RemoveAdFillChangedListener(int) {}
void ADMgr::QueryForAVideo(int) {}
void ADMgr::QueryForInterstitial(int) {}
void ADMgr::DebugTALog(const std::string&) {}

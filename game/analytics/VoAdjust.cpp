#include "game/analytics/VoAdjust.h"

#include "game/analytics/services/SDKAdjust.h"
#include "game/native/VoAppConfig.h"

static void Track(const char* setting) {
  const std::string token = VoAppConfig::GetGameFunctionSettingString(setting, "");
  if (!token.empty()) SDKAdjust::AdjustTrackEvent(token);
}

void VoAdjust::EnterGame() { Track("adjust_play_enter"); }
void VoAdjust::QuitGame() { Track("adjust_play_quit"); }
void VoAdjust::FinishGame(bool win, bool magicWandUsed) {
  Track(!win ? "adjust_play_fail" : magicWandUsed ? "adjust_play_hwin" : "adjust_play_win");
}
void VoAdjust::OnBuyPoint() { Track("adjust_buy_point"); }
void VoAdjust::OnBuyPointIS() { Track("adjust_is"); }
void VoAdjust::OnBuyPointTJ() { Track("adjust_tj"); }
void VoAdjust::Launch() {}
void VoAdjust::Stop() {}

#include "game/analytics/VoAdjust.h"

void VoAdjust::Launch() {}
void VoAdjust::Stop() {}
void VoAdjust::EnterGame() {}
void VoAdjust::QuitGame() {}
void VoAdjust::FinishGame(bool, bool) {}
void VoAdjust::OnBuyPoint() {}
void VoAdjust::OnBuyPointIS() {}
void VoAdjust::OnBuyPointTJ() {}

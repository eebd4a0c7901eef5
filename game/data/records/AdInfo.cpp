#include "game/data/records/AdInfo.h"

#include "game/data/S3Config.h"

namespace UI_B {

AdInfo::AdInfo() {
  const auto& config = DataMgr::S()->s3Config;
  countTimesOfHomeSpinButton = config->GetHomeSpinButtonAppearInterval();
  countTimesOfGameSpinButton = config->GetGameSpinButtonAppearInterval();
  countTimesOfResultBox = config->GetResultBoxAppearInterval();
  AdInfo::OnNewDay();
}

void AdInfo::OnNewDay() {
  if (!m_day.Begins()) return;
  todayWatchVideoCount = 0;
  todayLuckySpinCount = 0;
  todayFirstInGameSpin = true;
  todayFlipCardCount = 0;
  todayOpenedMoreGame = false;
}

}  // namespace UI_B

#include "game/daily/challenge/ButtonChallenge.h"

#include "engine/scene/Register.h"
#include "game/daily/challenge/TaskDailyChallenge.h"
#include "game/daily/challenge/calendar/DailyChallengeDialog.h"

namespace UI_B {

COMPONENT(ButtonChallenge)

void ButtonChallenge::RefreshNewTag() { m_imageNewtag->SetActive(TaskDailyChallenge::S()->HasNew()); }
void ButtonChallenge::Open() { DailyChallengeDialog::Show(); }

}  // namespace UI_B

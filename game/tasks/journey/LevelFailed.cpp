#include "game/tasks/journey/LevelFailed.h"

#include "engine/scene/Register.h"
#include "game/shell/sounds/SFXMgr.h"
#include "game/tasks/journey/TaskLevelEvents.h"

COMPONENT(LevelFailed)

void LevelFailed::Again(EEnterType eEnterType) {
  SFXMgr::S()->Basic(BasicSound::Tap);
  Leave();
  TaskLevelEvents::S()->PlayAgain(eEnterType);
}

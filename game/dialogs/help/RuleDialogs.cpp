#include "game/dialogs/help/RuleDialogs.h"

#include "engine/scene/Register.h"

namespace UI_B {

COMPONENT(GameRuleDialog)
COMPONENT(ScoreRuleDialog)

}  // namespace UI_B

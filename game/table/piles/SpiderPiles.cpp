#include "engine/scene/Register.h"
#include "engine/ui/Image.h"
#include "game/table/piles/SpiderAnimationPile.h"
#include "game/table/piles/SpiderDealCardsPile.h"
#include "game/table/piles/SpiderHandPile.h"
#include "game/table/piles/SpiderHintPile.h"

namespace CardGame::Spider {

COMPONENT(SpiderAnimationPile)
COMPONENT(SpiderHandPile)
COMPONENT(SpiderHintPile)
COMPONENT(SpiderDealCardsPile)

}  // namespace CardGame::Spider

#include "engine/scene/Register.h"
#include "engine/ui/Image.h"
#include "game/table/piles/spider/SpiderAnimationPile.h"
#include "game/table/piles/spider/SpiderDealCardsPile.h"
#include "game/table/piles/spider/SpiderHandPile.h"
#include "game/table/piles/spider/SpiderHintPile.h"

namespace CardGame::Spider {

COMPONENT(SpiderAnimationPile)
COMPONENT(SpiderHandPile)
COMPONENT(SpiderHintPile)
COMPONENT(SpiderDealCardsPile)

}  // namespace CardGame::Spider

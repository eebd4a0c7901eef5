#include "game/ads/shop/EarnCoins.h"

#include "game/data/DataMgr.h"
#include "game/data/records/Player.h"
#include "game/ui/UIMgr.h"

namespace UI_B {

void EarnCoins(int coins) {
  DataMgr::S()->player->coins += coins;
  UIMgr::S()->AddCoins(coins, {});
}

}  // namespace UI_B

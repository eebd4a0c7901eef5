#include "game/data/records/Purse.h"

#include "game/data/events/TAData.h"
#include "game/data/records/Player.h"
#include "game/framework/events/EventSystem.h"
#include "game/framework/events/Messages.h"

namespace UI_B {

Purse::Purse() : m_coins("Player_coins", 0, [](const int& coins) { DataMgr::S()->taData->Commons.coin = coins; }) {}

Purse* Purse::S() { return &DataMgr::S()->player->coins; }

int Purse::EarnUnseen(int coins) {
  m_coins += coins;
  m_unseen += coins;
  return coins;
}

void Purse::Show(int coins, glm::vec3 startPosition, engine::Callback<> finishedCallback, bool bShowText) {
  coins = std::min(coins, m_unseen);
  m_unseen -= coins;
  Nubra::EventSystem::S()->Send(UICommonMessage::RefreshCoins, {coins, startPosition, finishedCallback, bShowText});
}

bool Purse::Spend(int coins) {
  if (m_coins < coins) return false;
  Earn(-coins);
  return true;
}

}  // namespace UI_B

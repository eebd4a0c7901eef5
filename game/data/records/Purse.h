#pragma once
#include "engine/core/Callback.h"
#include "game/framework/settings/Stored.h"

namespace UI_B {

// The player's coins, earned and spent here alone. What he earns is his at once, so that none is lost when the game
// ends. The counter has it once it has flown there.
class Purse {
 public:
  Purse();
  static Purse* S();  // the player's
  operator int() const { return m_coins; }

  // They fly at once.
  void Earn(int coins) { Show(EarnUnseen(coins)); }
  // They fly when Show tells from where. Gives back how many they are.
  int EarnUnseen(int coins);
  static constexpr int kAll = std::numeric_limits<int>::max();  // that haven't flown yet
  void Show(int coins, glm::vec3 startPosition = {}, engine::Callback<> finishedCallback = nullptr,
            bool bShowText = true);
  int GetShown() const { return m_coins - m_unseen; }  // what the counter has
  void Settle() { m_unseen = 0; }                      // what hasn't flown by now never will, and is in the counter
  bool Spend(int coins);                               // false, and none is gone, when there are fewer

 private:
  Stored<int> m_coins;
  int m_unseen = 0;
};

}  // namespace UI_B

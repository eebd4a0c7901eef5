#pragma once

namespace UI_B {

// They are the player's at once; he sees them fly to their counter.
void EarnCoins(int coins);

}  // namespace UI_B

#include "game/cards/solver/SolutionDefine.h"

namespace CardGame::Spider {

const AIPlayerDefine& SolutionDefine::GetPlayerDefine(EAIPlayer player) const {
  switch (player) {
    case EAIPlayer::Easy:
      return easyPlayer;
    case EAIPlayer::Standard:
      return standardPlayer;
    case EAIPlayer::Master:
      return masterPlayer;
    default:
      return testPlayer;
  }
}

}  // namespace CardGame::Spider

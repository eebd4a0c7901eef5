#pragma once
#include "engine/core/EnumNames.h"

// The kinds that travel between the rules, the table view, the records and the saved round. Their numbers are stored,
// so they never change.
namespace CardGame {

// Of a prepared deal.
enum class Difficulty { Easy, Standard, Hard, Expert };
ENUM_NAMES(Difficulty, Easy, Standard, Hard, Expert)

// How a game began.
enum class EGameStart { NewDeal, Restart };
ENUM_NAMES(EGameStart, NewDeal, Restart)

// How a round stands.
enum class RoundStatus { Standby, Playing, Autocompletable, Autocompleting, Failed, Win };
ENUM_NAMES(RoundStatus, Standby, Playing, Autocompletable, Autocompleting, Failed, Win)

namespace Spider {

using CardGame::RoundStatus;

// The deck holds as many suits as the mode says.
enum class GameMode { OneSuit, TwoSuit, ThreeSuit, FourSuit };
ENUM_NAMES(GameMode, OneSuit, TwoSuit, ThreeSuit, FourSuit)

enum class GameType { None, Normal, Challenge, Events };
ENUM_NAMES(GameType, None, Normal, Challenge, Events)

enum class UserSolutionType { MoveCards, Draw, Collect, EmptyPile, NoSolution, Magic, Light };
ENUM_NAMES(UserSolutionType, MoveCards, Draw, Collect, EmptyPile, NoSolution, Magic, Light)

// Not stored.
enum class UserSolutionSubType {
  MoveCards_SameSuit,
  MoveCards_DiffSuit,
  EmptyPile,
  Draw,
  EmptyPile_Flip,
  EmptyPile_Active,
  None
};
ENUM_NAMES(UserSolutionSubType, MoveCards_SameSuit, MoveCards_DiffSuit, EmptyPile, Draw, EmptyPile_Flip,
           EmptyPile_Active, None)

enum class ERoundGoalType { None, FinishGame, ClearPile, CollectPile, NoHand };
ENUM_NAMES(ERoundGoalType, None, FinishGame, ClearPile, CollectPile, NoHand)

enum class ERoundLimitType { None = 1, TimeLimit, MoveLimit, HandLimit };
ENUM_NAMES(ERoundLimitType, None, TimeLimit, MoveLimit, HandLimit)

}  // namespace Spider
}  // namespace CardGame

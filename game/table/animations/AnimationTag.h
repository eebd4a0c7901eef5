#pragma once
#include "engine/core/EnumNames.h"

namespace CardGame {

// What a table animation shows. The table, and whoever listens to it, decides by this what happens around it.
enum class AnimationTag {
  None,  // part of another one
  UserOperationSucceed,
  UserOperationWrong,
  Move,
  Undo,
  Hand,
  Collection,
  Hint,
  DealCards,
  Magic,
  Win,
  Win3D,
  EndWin,
  StartedFold,
  Licensing,
  Shuffle
};
ENUM_NAMES(AnimationTag, None, UserOperationSucceed, UserOperationWrong, Move, Undo, Hand, Collection, Hint, DealCards,
           Magic, Win, Win3D, EndWin, StartedFold, Licensing, Shuffle)

// A player may end it early.
constexpr bool IsWinAnimation(AnimationTag tag) { return tag == AnimationTag::Win || tag == AnimationTag::Win3D; }

// Whether the player has to wait until it has ended. All others give way to the next thing that the player does.
constexpr bool BlocksInput(AnimationTag tag) {
  switch (tag) {
    case AnimationTag::Hand:
    case AnimationTag::Collection:
    case AnimationTag::DealCards:
    case AnimationTag::Magic:
    case AnimationTag::Win:
    case AnimationTag::Win3D:
    case AnimationTag::EndWin:
      return true;
    case AnimationTag::None:
    case AnimationTag::UserOperationSucceed:
    case AnimationTag::UserOperationWrong:
    case AnimationTag::Move:
    case AnimationTag::Undo:
    case AnimationTag::Hint:
    case AnimationTag::StartedFold:
    case AnimationTag::Licensing:
    case AnimationTag::Shuffle:
      break;
  }
  return false;
}

}  // namespace CardGame

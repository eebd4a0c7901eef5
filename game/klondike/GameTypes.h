#pragma once
#include "engine/core/EnumNames.h"

// The kinds that travel between the rules and the table view. Their numbers are stored, so they never change.
namespace CardGame::Solitaire {

// How many cards the stock gives at a time.
enum class GameMode { Draw1Card, Draw3Cards };
ENUM_NAMES(GameMode, Draw1Card, Draw3Cards)

// Which search found a step.
enum class ComSolutionType {
  TableauToFoundation,
  WasteToFoundation,
  TableauSwapSingle,
  WasteToTableau,
  TableauSwapComplex,
  FoundationBackflow,
  Draw,
  WasteToHand
};
ENUM_NAMES(ComSolutionType, TableauToFoundation, WasteToFoundation, TableauSwapSingle, WasteToTableau,
           TableauSwapComplex, FoundationBackflow, Draw, WasteToHand)

// What a tap or a drag does.
enum class UserSolutionType {
  TableauToFoundation,
  TableauSwap,
  WasteToFoundation,
  WasteToTableau,
  FoundationToTableau,
  Draw,
  WasteToHand,
  NoSolution
};
ENUM_NAMES(UserSolutionType, TableauToFoundation, TableauSwap, WasteToFoundation, WasteToTableau, FoundationToTableau,
           Draw, WasteToHand, NoSolution)

}  // namespace CardGame::Solitaire

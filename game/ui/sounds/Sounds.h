#pragma once
#include "engine/core/EnumNames.h"

// The game's sounds. Each is the asset of its name in the bundle "sounds"; one that has none is silent.
// CollectionComb1 to 10 are Klondike's: a completed run of Spider is Collection.

enum class BasicSound { Tap, OpenDialog, CloseDialog };
ENUM_NAMES(BasicSound, Tap, OpenDialog, CloseDialog)

enum class GameSound {
  DealCards,
  Move,
  Error,
  Hint,
  CollectionComb1,
  CollectionComb2,
  CollectionComb3,
  CollectionComb4,
  CollectionComb5,
  CollectionComb6,
  CollectionComb7,
  CollectionComb8,
  CollectionComb9,
  CollectionComb10,
  WinAnimation,
  DealCards2,
  Collection
};
ENUM_NAMES(GameSound, DealCards, Move, Error, Hint, CollectionComb1, CollectionComb2, CollectionComb3, CollectionComb4,
           CollectionComb5, CollectionComb6, CollectionComb7, CollectionComb8, CollectionComb9, CollectionComb10,
           WinAnimation, DealCards2, Collection)

enum class EffectSound {
  None,
  AddCoin,
  AddExp,
  AddDailyGoalExp,
  DealADCards,
  FlipADCard,
  KnockSeal,
  LevelUp,
  OpenStarChest,
  GameResult,
  OpenResultChest,
  OpenDailyGoalsChest,
  ShowDailySigned,
  SpinLoop,
  SpinStop,
  GetMedal,
  ReduceCoin,
  GameOver,
  MagicWand,
  FillRCB,
  Nice,
  Bravo,
  EventStart,
  EventWin,
  SpinAppear,
  SpinRotate,
  SpinNormalCollect,
  SpinRVCollect
};
ENUM_NAMES(EffectSound, None, AddCoin, AddExp, AddDailyGoalExp, DealADCards, FlipADCard, KnockSeal, LevelUp,
           OpenStarChest, GameResult, OpenResultChest, OpenDailyGoalsChest, ShowDailySigned, SpinLoop, SpinStop,
           GetMedal, ReduceCoin, GameOver, MagicWand, FillRCB, Nice, Bravo, EventStart, EventWin, SpinAppear,
           SpinRotate, SpinNormalCollect, SpinRVCollect)

#pragma once

// Part of every key under which a task stores something.
enum class TaskID {
  GameAward = 0,
  UpdateChecker = 1,
  UpdateBonus = 2,
  RetainBonus = 3,
  DailySign = 4,
  DailyGoals = 5,
  DailyChallenge = 6,
  DailyChallengeV2 = 7,
  StarChest = 8,
  Rate = 9,
  Backup = 10,
  LanguageSetting = 11,
  IdlePush = 12,
  NoonPush = 13,
  NightPush = 14,
  Guide = 16,
  DailyWinChest = 17,
  GuideSuit = 18,
  WinAniCollection = 19,
  LevelUp = 20,
  LevelEvents = 21,
  CloudBackup = 22,
};

enum class TaskType { Base, BasicTask };

// Whose dialog comes first when the game begins or the player returns from a deal: the highest.
enum class TaskAppLaunchPriority {
  None = 0,
  LevelEvents = 201,
  DailyChallenge = 301,
  GuideSuit = 400,
  Guide = 401,
  DailySign = 601,
  DailyGoals = 701,
  WinAniCollection = 800,
  StarChest = 801,
  RetainBonus = 901,
  UpdateBonus = 1001,
  LanguageSetting = 1101,
  GameAward = 1201,
};

// The same after a win.
enum class TaskGameWinPriority {
  LevelEvents,
  GameAward,
  UpdateChecker,
  UpdateBonus,
  RetainBonus,
  DailySign,
  DailyGoals,
  DailyChallenge,
  DailyChallengeV2,
  StarChest,
  Rate,
  Backup,
  LanguageSetting,
  IdlePush,
  NoonPush,
  NightPush,
  Guide,
  DailyWinChest,
  GuideSuit,
  LevelUp_B,
  WinAniCollection,
  LevelUp,
};

#pragma once
#include <optional>

#include "engine/core/Event.h"
#include "game/native/NativeClass.h"

// Tells the phone how the player fares. Levels are counted by his wins: the one that is played is one more than these.
class BVGamePlugin {
 public:
  using Text = const std::string&;

  static void OnPlayLevel(int levelId, int winCount, Text extra) {
    Phone::Call("onPlayLevel", levelId, winCount, extra);
  }
  static void OnLevelEnd(int levelId, bool passed, int winCount, Text extra) {
    Phone::Call("onLevelEnd", levelId, passed, winCount, extra);
  }
  static void OnExitLevel(int levelId, int winCount, Text extra) {
    Phone::Call("onExitLevel", levelId, winCount, extra);
  }
  static void OnUserLevel(int userLevel) { Phone::Call("onUserLevel", userLevel); }
  // A named event; more about it is a record as JSON.
  static void OnGameEvent(Text eventId, Text extra) { Phone::Call("onGameEvent", eventId, extra); }
  static void SendGameState(Text state) { Phone::Call("onGameEvent", state); }

  static std::string GetAccountId() { return Phone::Call<std::string>("getAccountId"); }
  static bool IsAppPausedByUser() { return Phone::Call<bool>("isAppPausedByUser"); }
  static bool IsCNVersion() { return false; }

  // None for an id that is no text.
  static inline engine::Event<const std::optional<std::string>&> eventAccountId;
  static void OnAccountIdChanged(const std::optional<std::string>& accountId) { eventAccountId.Raise(accountId); }

 private:
  using Phone = NativeClass<"com.plinth.bruvo.PlinthGame">;
};

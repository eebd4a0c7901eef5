#pragma once
#include "engine/core/Event.h"
#include "engine/core/Json.h"
#include "game/native/NativeClass.h"

// The phone's assignment of players to test groups.
class BVABTest {
 public:
  static std::string getGroup() { return Phone::Call<std::string>("getGroup"); }  // empty until there is one
  static void ackGroup() { Phone::Call("ackGroup"); }
  static bool IsUndefined() { return Phone::Call<bool>("isUndefined"); }
  static int GetABCode() { return Phone::Call<int>("getCode"); }
  static int GetABVersionCode() { return Phone::Call<int>("getVersionCode"); }
  static void UpdateABCode(int ab_code, int ab_build) { Phone::Call("updateCode", ab_code, ab_build); }

  // The message's member "data" is the new code.
  static void OnABDataDidChange(const std::string& key, const engine::Json& message);
  static inline engine::Event<int> eventReady;

 private:
  using Phone = NativeClass<"com.plinth.bruvo.ABTest">;
};

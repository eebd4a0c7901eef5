#pragma once
#include <string>

#include "engine/core/Event.h"

// The card of the phone's store on which the game can be rated.
class BVGoogleReview {
 public:
  static void OpenGoogleReview();
  static void LoadGoogleReview();
  static void StartGoogleReview();

  static inline engine::Event<bool> eventResult;  // whether the card was shown
  static inline engine::Event<> eventLoadResult;
  static void OnGoogleReviewShowResult(const std::string& result) { eventResult.Raise(result == "1"); }
  static void OnGoogleReviewLoadResult(const std::string&) { eventLoadResult.Raise(); }
};

#pragma once
#include <string>

#include "engine/core/Callback.h"

// The phone's own question for consent.
class BVCmp {
 public:
  static void InitCMP(engine::Callback<int> eventOnCmpLoadResult, engine::Callback<bool> eventOnShowCMP);
  static bool IsCMPLoadSuccess();
  static void ShowCMP();

  static inline engine::Callback<int> myEventOnCmpLoadResult;  // 0 when it can be shown
  static inline engine::Callback<bool> myEventOnShowCMP;       // whether it was
  // The phone's answers.
  static void OnCmpLoadResultCallback(const std::string& message);
  static void OnShowCMPCallback(const std::string& message);
};

#pragma once
#include <string>

#include "engine/core/Callback.h"

// What adverts and purchases may show without knowing the UI manager.
class CommonUIMgrDelegate {
 public:
  virtual ~CommonUIMgrDelegate() = default;

  virtual void ShowAlert(const std::string& titleText, const std::string& contentText,
                         const std::string& doneButtonText, engine::Callback<> doneCallback) = 0;
  // The overlay that covers the game before an advert.
  virtual void ShowADBreak(bool bShow, float lockDuration = 0, engine::Callback<> manualCancelCallback = nullptr) = 0;
  virtual void BlockControl(bool b) = 0;
};

// None until the UI manager is first used.
struct CommonUIMgr {
  static inline CommonUIMgrDelegate* S = nullptr;
};

#pragma once
#include <string>

#include "engine/core/Callback.h"

namespace UI_B {

// A whole screen. The UI manager tells it how it comes and goes; the animated forms call back when they are done.
class UIPage {
 public:
  virtual ~UIPage() = default;

  virtual std::string GetPageName() const = 0;
  virtual void PageWillAppearAnimated(engine::Callback<> finishedCallback) = 0;
  virtual void PageDidAppear() = 0;
  virtual void PageWillDisappearAnimated(engine::Callback<> finishedCallback) = 0;
  virtual void PageDidDisappear() = 0;
};

}  // namespace UI_B

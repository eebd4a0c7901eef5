#pragma once
#include "game/tasks/guide/GuideItem.h"

// Leads through the themes that open over a game: to the first table that was won and the first effect, as far as the
// player hasn't tried them yet, and out again.
class GuideItemChangeTheme : public GuideItem {
 public:
  GuideItemChangeTheme() : GuideItem("ChangeTheme") {}

  Status GetStartedStatus() const override;
  void DoGuide(const engine::Callback<>& finishedCallback) const override;
};

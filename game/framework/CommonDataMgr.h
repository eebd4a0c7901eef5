#pragma once
#include "game/framework/singletons/TSingleton.h"

// The few values of the player's that sound, ads and tasks need, without knowing where they are kept.
class CommonDataMgrDelegate {
 public:
  virtual ~CommonDataMgrDelegate() = default;
  virtual bool GetIsOpenSound() const = 0;
  virtual float GetAverageFps() const = 0;
  virtual void SetAverageFps(float fps) = 0;
  virtual int GetTotalPlayCount() const = 0;
  virtual int GetTotalWinCount() const = 0;
  virtual int GetTodayWatchVideoCount() const = 0;
  virtual void SetTodayWatchVideoCount(int count) = 0;
};

// Where they are asked for: CommonDataMgr::S()->theDelegate->GetTotalWinCount(). The data manager puts itself in place
// when it is made, which the first scene does.
class CommonDataMgr : public Nubra::TSingleton<CommonDataMgr> {
 public:
  CommonDataMgrDelegate* theDelegate = nullptr;
};

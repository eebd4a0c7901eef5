#pragma once
#include "game/tasks/push/PushTask.h"

// Says good evening for a month, or that some of the day's goals are still open.
class TaskNightPush : public PushTask<TaskNightPush> {
 public:
  TaskNightPush();

 private:
  void CheckRetain() const override;
  void Plan() const override;
};

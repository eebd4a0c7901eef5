#pragma once
#include "game/tasks/push/PushTask.h"

// Greets on Saturdays at noon; and once, on the day after a first win.
class TaskNoonPush : public PushTask<TaskNoonPush> {
 public:
  TaskNoonPush();

 private:
  void CheckRetain() const override;
  void Plan() const override;
  bool PlanTomorrow() const;
};

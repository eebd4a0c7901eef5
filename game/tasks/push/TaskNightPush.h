#pragma once
#include "game/tasks/BasicTask.h"

// Says good evening for a month, or that some of the day's goals are still open.
class TaskNightPush : public BasicTaskCreator<TaskNightPush> {
 public:
  TaskNightPush();

  void OnStart() override { CheckRetain(); }
  void OnEnterForeground() override { CheckRetain(); }
  void OnEnterBackground() override { Plan(); }
  void OnApplicationQuit() override { Plan(); }
  void OnRefreshPush() override { Plan(); }

 private:
  void CheckRetain() const;
  void Plan() const;
};

#pragma once
#include "game/tasks/BasicTask.h"

// Greets on Saturdays at noon; and once, on the day after a first win.
class TaskNoonPush : public BasicTaskCreator<TaskNoonPush> {
 public:
  TaskNoonPush();

  void OnStart() override { CheckRetain(); }
  void OnEnterForeground() override { CheckRetain(); }
  void OnEnterBackground() override { Plan(); }
  void OnApplicationQuit() override { Plan(); }
  void OnRefreshPush() override { Plan(); }

 private:
  void CheckRetain() const;
  void Plan() const;
  bool PlanTomorrow() const;
};

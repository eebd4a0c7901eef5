#include "game/tasks/guide/GuideItem.h"

#include "game/tasks/guide/GuideButton.h"
#include "game/tasks/guide/GuideDialog.h"
#include "game/tasks/guide/TaskGuide.h"

int GuideItem::GetStep() const { return TaskGuide::S()->GetGuideStep(name); }
void GuideItem::SetStep(int step) const { TaskGuide::S()->SetGuideStep(name, step); }

void GuideItemInfinity::ForceFinish() const { SetStep(TaskGuide::kFinished); }

GuideItem::Status GuideItemInfinity::GetStartedStatus() const {
  const int level = TasksMgr::GetCurrentLevel();
  if (m_level == 0 || m_level == level) return Status::isWorking;
  if (m_level > level) return Status::NotReach;
  ForceFinish();
  return Status::isFinished;
}

void GuideItemInfinity::DoGuide(const engine::Callback<>& finishedCallback) const {
  if (m_isForce) return GuideDialog::Show(name, finishedCallback);
  if (const auto button = TaskGuide::S()->FindGuideButton(name)) button->ShowFreeGuide(finishedCallback);
}

GuideItem::Status GuideItemSingleTime::GetStartedStatus() const {
  return GetStep() == TaskGuide::kFinished ? Status::isFinished : GuideItemInfinity::GetStartedStatus();
}

void GuideItemSingleTime::DoGuide(const engine::Callback<>& finishedCallback) const {
  GuideItemInfinity::DoGuide([name = name, finishedCallback] {
    TaskGuide::S()->ForceFinishSingleTimeGuide(name);
    finishedCallback();
  });
}

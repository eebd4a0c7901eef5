#include "game/tasks/guide/GuideItemChangeTheme.h"

#include "game/data/DataMgr.h"
#include "game/tasks/guide/GuideButton.h"
#include "game/tasks/guide/GuideDialog.h"
#include "game/themes/Theme.h"
#include "game/themes/dialog/BagBaseCell.h"

using UI_B::DataMgr;
using UI_B::ThemeItem;
using ItemType = ThemeItem::ItemType;
using ItemStatus = ThemeItem::ItemStatus;

namespace {
// One kind of thing: where it is found, and the guide's steps once its page is open and once the thing is in use.
struct Stage {
  ItemType kind;
  int page;
  const char* tab;
  const char* item;
  int openStep;
  int usedStep;
};
}  // namespace

static constexpr Stage kTable{ItemType::Background, 0, "BackgroundTab", "BackgroundItem", 1, 2};
static constexpr Stage kEffect{ItemType::Effect, 1, "EffectTab", "EffectItem", 3, TaskGuide::kFinished};

// The first that a player wins; the one before it was always there.
static const ThemeItem& First(ItemType kind) { return *DataMgr::S()->theme->GetAll(kind).at(1); }

static void Note(int step) { TaskGuide::S()->SetGuideStep(GuideItemChangeTheme().name, step); }

static void ShowItem(const Stage& stage, const engine::Callback<>& next) {
  const auto isFirst = [kind = stage.kind](const GuideButton& button) {
    const auto cell = button.Get<UI_B::BagBaseCell>();
    return cell && cell->themeItem.Get() == &First(kind);
  };
  const auto used = [step = stage.usedStep, next] {
    Note(step);
    next();
  };
  GuideDialog::Show(stage.item, used, isFirst);
}

static void Show(const Stage& stage, const engine::Callback<>& next) {
  // What hasn't been won yet has its turn when it has.
  if (First(stage.kind).IsLocked()) return next();
  if (First(stage.kind).status != ItemStatus::NewAvailable) {
    Note(stage.usedStep);
    return next();
  }
  if (DataMgr::S()->theme->lastThemePageIndex == stage.page) return ShowItem(stage, next);
  const auto opened = [&stage, next] {
    Note(stage.openStep);
    ShowItem(stage, next);
  };
  GuideDialog::Show(stage.tab, opened);
}

GuideItem::Status GuideItemChangeTheme::GetStartedStatus() const {
  if (GetStep() == TaskGuide::kFinished) return Status::isFinished;
  const ItemStatus table = First(ItemType::Background).status;
  const ItemStatus effect = First(ItemType::Effect).status;
  if (table == ItemStatus::NewAvailable) return Status::isWorking;
  if (table == ItemStatus::Locked || effect == ItemStatus::Locked) return Status::NotReach;
  if (effect == ItemStatus::NewAvailable) return Status::isWorking;
  SetStep(TaskGuide::kFinished);
  return Status::isFinished;
}

void GuideItemChangeTheme::DoGuide(const engine::Callback<>& finishedCallback) const {
  const engine::Callback<> close = [finishedCallback] { GuideDialog::Show("CloseTheme", finishedCallback); };
  const engine::Callback<> effect = [close] { Show(kEffect, close); };
  Show(kTable, effect);
}

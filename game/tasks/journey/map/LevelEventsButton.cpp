#include "game/tasks/journey/map/LevelEventsButton.h"

#include "engine/scene/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/DataMgr.h"
#include "game/data/records/Player.h"
#include "game/tasks/journey/map/LevelEventsDialog.h"

COMPONENT(LevelEventsButton)

void LevelEventsButton::OnStart() {
  auto& events = *TaskLevelEvents::S();
  if (m_goNew) m_goNew->SetActive(events.isNewEvent && !events.CheckComplete());
  RefreshUI();
}

void LevelEventsButton::OnFrame() {
  if (m_second.Tick()) RefreshUI();
}

void LevelEventsButton::RefreshUI() {
  auto& events = *TaskLevelEvents::S();
  const bool isThere = IsWanted() && events.IsPlaying() && UI_B::DataMgr::S()->player->totalWinCount > 0;
  GetObject()->SetActive(isThere);
  if (!isThere) return;
  m_textTime->SetText(events.GetCountdown());
  m_imageIcon->SetSprite(events.GetEventIcon());
}

void LevelEventsButton::Open() {
  auto& events = *TaskLevelEvents::S();
  if (!events.IsPlaying()) return;
  events.isNewEvent = false;
  events.eEventLevelEntry = TaskLevelEvents::EEventLevelEntry::play_open_into;
  m_goNew->SetActive(false);
  LevelEventsDialog::Show(TaskLevelEvents::EEventEntry::Play_Open, nullptr);
}

#include "game/tasks/journey/map/LevelEventsCell.h"

#include "engine/scene/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/framework/Utils.h"
#include "game/tasks/journey/TaskLevelEvents.h"

COMPONENT(LevelEventsCell)

int LevelEventsCell::GetLevel() const {
  const std::string& name = GetObject()->GetName();
  return Utils::ReadInt(std::string_view(name).substr(name.find('_') + 1)).value_or(0);
}

void LevelEventsCell::SetData(engine::Callback<int> onClick) {
  auto& events = *TaskLevelEvents::S();
  const auto item = events.GetLevelEventsItem(GetLevel());
  if (!item) return;
  using Status = TaskLevelEvents::ItemStatus;
  m_onClick = std::move(onClick);
  for (const auto& [parts, status] :
       {std::pair(&m_locked, Status::Locked), {&m_current, Status::Selected}, {&m_won, Status::Normal}}) {
    for (const auto& part : *parts) part->SetActive(item->status == status);
  }
  if (m_textLevel) {
    m_textLevel->SetText(item->GetDescription());
    m_textLevel->GetObject()->SetActive(item->status != Status::Locked);
  }
  if (!m_imageLevel) return;
  m_imageLevel->SetSprite(item->HasAward()
                              ? events.GetMedal(item->level)
                              : events.GetThemeSprite(item->status == Status::Locked ? "level_lock" : "level_unlock"));
}

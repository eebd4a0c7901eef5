#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/daily/challenge/TaskDailyChallenge.h"

namespace engine {
class Text;
}

namespace UI_B {

// The days of a month, one of which can be chosen: this month's, or the last one's. Tells of each change with
// UICommonMessage::RefreshUIDailyChallenge.
class DailyChallengeGrid : public engine::Component {
 public:
  // The month in which the last day waits.
  void ShowLatest();
  void ReloadData(const TaskDailyChallenge::MonthPtr& month);
  const TaskDailyChallenge::MonthPtr& GetMonthlyRecord() const { return m_monthlyRecord; }

  // Fills a grid with the cells of a month.
  static void Fill(const engine::Ref<engine::Object>& grid, const engine::TemplatePtr& cell, MonthlyRecord& month,
                   glm::vec2 spacing);

 protected:
  void OnStart() override { ShowLatest(); }

 private:
  void Last();
  void Next();
  void SelectCell(int index);

  engine::TemplatePtr m_goCell;
  engine::Ref<engine::Text> m_monthly;
  engine::Ref<engine::Object> m_goGrid;
  engine::Ref<engine::Object> m_buttonL;
  engine::Ref<engine::Object> m_buttonR;
  TaskDailyChallenge::MonthPtr m_monthlyRecord;
  FIELDS(m_goCell, m_monthly, m_goGrid, m_buttonL, m_buttonR)
  METHODS(Last, Next)
};

}  // namespace UI_B

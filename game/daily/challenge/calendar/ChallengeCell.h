#pragma once
#include "engine/scene/Component.h"

struct DailyRecord;
namespace engine {
class Text;
}

namespace UI_B {

// A day of the calendar: its number until it is won, then its medal.
class ChallengeCell : public engine::Component {
 public:
  engine::Callback<int> selectCell;  // was tapped: gets its index

  void CellIndex(int index, const DailyRecord& record);
  // The medal of a win comes a moment after the others.
  void ShowDoneAnimation();
  void PlayDoneAnimation();

 private:
  void Select();

  engine::Ref<engine::Object> m_goOpened;
  engine::Ref<engine::Object> m_goSelected;
  engine::Ref<engine::Object> m_goLocked;
  engine::Ref<engine::Object> m_imageHzW;  // won on the day
  engine::Ref<engine::Object> m_imageHzB;  // won at all
  engine::Ref<engine::Text> m_textDayOpened;
  engine::Ref<engine::Text> m_textDaySelected;
  engine::Ref<engine::Text> m_textDayLocked;
  engine::Ref<engine::Object> m_buttonMain;
  int m_selectIndex = -1;
  bool m_isDone = false;
  bool m_isNowDone = false;
  FIELDS(m_goOpened, m_goSelected, m_goLocked, m_imageHzW, m_imageHzB, m_textDayOpened, m_textDaySelected,
         m_textDayLocked, m_buttonMain)
  METHODS(Select)
};

}  // namespace UI_B

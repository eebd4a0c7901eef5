#pragma once
#include <vector>

#include "engine/scene/Component.h"

struct MonthlyMedal;
namespace engine {
class Slider;
class Text;
}  // namespace engine

namespace UI_B {

// How many of a month's medals are won, with its crowns where they are earned.
class MonthBar : public engine::Component {
 public:
  // The crowns are those of the month, also while the bar still shows fewer medals.
  void Show(const MonthlyMedal& month, int medals);
  // Runs on to all medals of the month.
  void RunTo(const MonthlyMedal& month, float seconds);

 private:
  void Write(const MonthlyMedal& month, int medals);

  engine::Ref<engine::Slider> m_sliderJd;
  engine::Ref<engine::Text> m_textHzNum;
  engine::Ref<engine::Text> m_textMaxmedal;
  std::vector<engine::Ref<engine::Object>> m_rtLine;  // at 10, at 20 and at all medals
  FIELDS(m_sliderJd, m_textHzNum, m_textMaxmedal, m_rtLine)
};

}  // namespace UI_B

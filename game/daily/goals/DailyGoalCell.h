#pragma once
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"
#include "game/daily/goals/TaskDailyGoals.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine

namespace UI_B {

// A goal of the day: how far it is, what it is worth, and the way to it.
class DailyGoalCell : public engine::Component {
 public:
  engine::Callback<DailyGoalType> goCallback;

  void SetCellData(const TaskDailyGoals::Goal& goal, bool canGo);
  // It gets its stamp, and what it is worth flies to the chests. Calls back when the first of that arrives, with the
  // seconds that the others need.
  engine::Routine DoCellClaimBonusAnimation(engine::Ref<engine::Object> target, engine::Callback<float> arrived);

 private:
  void Go() { goCallback(m_eDailyGoalType); }

  engine::Ref<engine::Text> m_textTaskContent;
  engine::Ref<engine::Text> m_textTaskCondition;
  engine::Ref<engine::Slider> m_sliderTaskCondition;
  engine::Ref<engine::Object> m_goExpReward;
  engine::Ref<engine::Object> m_imageTaskRewardIcon;
  engine::Ref<engine::Text> m_textTaskReward;
  engine::SpritePtr m_spriteExp;
  engine::Ref<engine::Object> m_buttonGo;
  engine::Ref<engine::Object> m_imageFinish;  // the stamp
  DailyGoalType m_eDailyGoalType{};
  FIELDS(m_textTaskContent, m_textTaskCondition, m_sliderTaskCondition, m_goExpReward, m_imageTaskRewardIcon,
         m_textTaskReward, m_spriteExp, m_buttonGo, m_imageFinish)
  METHODS(Go)
};

}  // namespace UI_B

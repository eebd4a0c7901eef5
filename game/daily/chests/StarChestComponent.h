#pragma once
#include "engine/scene/Component.h"
#include "game/daily/chests/TaskStarChest.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace UI_B {

// The chest itself, with the three rewards that come out of it.
class StarChestComponent : public engine::Component {
 public:
  engine::Callback<> showRewardOverCallBack;

  // Opens it.
  void ShowUI(const std::vector<TaskStarChest::RewardInfo>& rewards);
  const std::vector<engine::Ref<engine::Object>>& GetRewards() const { return m_goRewards; }

 private:
  void OnShowRewardOver() { showRewardOverCallBack(); }  // from its clip

  std::vector<engine::Ref<engine::Text>> m_textRewardName;
  std::vector<engine::Ref<engine::Image>> m_imageRewardIcon;
  std::vector<engine::Ref<engine::Object>> m_goRewards;
  FIELDS(m_textRewardName, m_imageRewardIcon, m_goRewards)
  METHODS(OnShowRewardOver)
};

}  // namespace UI_B

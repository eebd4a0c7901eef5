#pragma once
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace UI_B {

// A day of the week of gifts: a leaf of a calendar, and under it the day's coins.
class DailySignDay : public engine::Component {
 public:
  void Show(int coins, bool isClaimed);
  void SetCoins(const std::string& coins);
  // The leaf shakes, turns over and falls; then the coins are ticked off.
  engine::Routine TearOff();
  const engine::Ref<engine::Object>& GetReward() const { return m_reward; }

 private:
  engine::Ref<engine::Text> m_textCoins;
  engine::Ref<engine::Object> m_leaf;
  engine::Ref<engine::Object> m_bottom;
  engine::Ref<engine::Object> m_reward;
  engine::Ref<engine::Image> m_check;
  FIELDS(m_textCoins, m_leaf, m_bottom, m_reward, m_check)
};

}  // namespace UI_B

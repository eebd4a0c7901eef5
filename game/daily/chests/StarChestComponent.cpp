#include "game/daily/chests/StarChestComponent.h"

#include "engine/motion/Animator.h"
#include "engine/scene/Register.h"
#include "engine/ui/Text.h"

namespace UI_B {

COMPONENT(StarChestComponent)

void StarChestComponent::ShowUI(const std::vector<int>& coins) {
  for (std::size_t i = 0; i < coins.size(); ++i) m_textRewardName[i]->SetText("+" + std::to_string(coins[i]));
  Get<engine::Animator>()->Play("Open");
}

}  // namespace UI_B

#include "game/daily/games/wheels/WheelFace.h"

#include <numeric>

#include "engine/core/Random.h"
#include "engine/scene/Register.h"
#include "engine/ui/Text.h"

namespace UI_B {

COMPONENT(WheelFace)

void WheelFace::ShowPrizes(const Numbers& prizes, const std::string& sign) {
  for (std::size_t i = 0; i < prizes.size(); ++i) m_numbers[i]->SetText(sign + std::to_string(prizes[i]));
}

float WheelFace::GetTurn() const {
  const glm::quat turn = GetObject()->GetRotation();
  return std::fmod(720 - glm::degrees(2 * std::atan2(turn.z, turn.w)), 360.0f);
}

int WheelFace::Pick(const Numbers& weights) {
  int drawn = engine::Random::Range(0, std::accumulate(weights.begin(), weights.end(), 0));
  for (int slot = 0; slot < kSlots; ++slot) {
    drawn -= weights[static_cast<std::size_t>(slot)];
    if (drawn < 0) return slot;
  }
  return kSlots - 1;
}

}  // namespace UI_B

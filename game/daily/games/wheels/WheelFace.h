#pragma once
#include <array>

#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace UI_B {

// What turns in a lucky wheel: five slices with a prize on each, and a peg on either side of every lamp.
class WheelFace : public engine::Component {
 public:
  static constexpr int kSlots = 5;
  static constexpr float kSlotAngle = 360.0f / kSlots;
  using Numbers = std::array<int, kSlots>;

  void ShowPrizes(const Numbers& prizes, const std::string& sign = {});
  // Coins and number, as they lie on the slice.
  const engine::Ref<engine::Object>& GetPrize(int slot) const { return m_prizes[static_cast<std::size_t>(slot)]; }
  // How far it has turned clockwise, from 0 to 360.
  float GetTurn() const;

  // One of the slots, each as often as its weight says.
  static int Pick(const Numbers& weights);

 private:
  std::vector<engine::Ref<engine::Object>> m_prizes;
  std::vector<engine::Ref<engine::Text>> m_numbers;
  FIELDS(m_prizes, m_numbers)
};

}  // namespace UI_B

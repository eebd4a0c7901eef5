#pragma once
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

struct ColorKey {
  float at = 0;  // from 0 at the bottom (or left) to 1
  Color color;

  friend bool operator==(const ColorKey&, const ColorKey&) = default;
  FIELDS(at, color)
};

// Colours the graphics of its object along one direction, times their own colour.
class Gradient : public Component {
 public:
  void SetKeys(std::vector<ColorKey> keys);  // in order of their place

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class DrawList;

  std::vector<ColorKey> m_keys;
  bool m_horizontal = false;
  FIELDS(m_keys, m_horizontal)
};

}  // namespace engine

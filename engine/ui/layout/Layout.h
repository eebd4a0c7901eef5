#pragma once
#include <glm/vec4.hpp>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

// Places the active children of its object: at the end of each frame in which something has changed, or at once with
// Recompute.
class Layout : public Component {
 public:
  void Recompute();
  float GetSpacing() const { return m_spacing; }
  void SetSpacing(float spacing);

 protected:
  void OnEnable() override;
  void OnDisable() override;

  // Finds a size and a lower left corner for each item, from the lower left of the room inside the padding. Gives back
  // how much room they need.
  struct Item {
    Ref<Object> object;
    glm::vec2 size;
    glm::vec2 place;
  };
  virtual glm::vec2 Arrange(std::vector<Item>& items, glm::vec2 room) const = 0;

  float m_spacing = 0;
  glm::vec4 m_padding{0, 0, 0, 0};  // left, bottom, right, top
  glm::vec2 m_align{0.5f, 0.5f};    // which side the items keep to: 0 is left or below, 1 is right or above
  bool m_fits = false;              // takes the size that its items need
  FIELDS(m_spacing, m_padding, m_align, m_fits)

 private:
  static void RecomputeAll();

  std::vector<Item> m_items;
};

// From left to right.
class RowLayout : public Layout {
 protected:
  glm::vec2 Arrange(std::vector<Item>& items, glm::vec2 room) const override;

 private:
  bool m_stretch = false;  // shares the width among the items, and gives each the whole height
  FIELDS(m_stretch)
};

// From top to bottom.
class ColumnLayout : public Layout {
 protected:
  glm::vec2 Arrange(std::vector<Item>& items, glm::vec2 room) const override;

 private:
  bool m_stretch = false;  // shares the height among the items, and gives each the whole width
  FIELDS(m_stretch)
};

// Cells of one size, row by row from the top.
class GridLayout : public Layout {
 public:
  glm::vec2 GetCellSize() const { return m_cell; }
  void SetCellSize(glm::vec2 size);

 protected:
  glm::vec2 Arrange(std::vector<Item>& items, glm::vec2 room) const override;

 private:
  glm::vec2 m_cell{100, 100};
  int m_columns = 0;  // 0 is as many as fit
  FIELDS(m_cell, m_columns)
};

// Leaves its object out of the layout above it.
class LayoutExempt : public Component {};

}  // namespace engine

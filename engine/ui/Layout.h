#pragma once
#include <glm/vec4.hpp>

#include "engine/scene/Component.h"

namespace engine {

// Places the active children of its object; at the end of the frame when something may have changed, or at once with
// Recompute.
class Layout : public Component {
 public:
  virtual void Recompute() = 0;
  float GetSpacing() const { return m_spacing; }
  void SetSpacing(float spacing);
  // Part of the frame.
  static void RecomputeAll();

 protected:
  void OnEnable() override;
  void OnDisable() override;

  // The active children that take part.
  const std::vector<Ref<Object>>& GatherItems();

  float m_spacing = 0;
  glm::vec4 m_padding{0, 0, 0, 0};  // left, bottom, right, top
  glm::vec2 m_align{0.5f, 0.5f};    // where the rest of the room goes: 0 is left or bottom, 1 is right or top
  bool m_fits = false;              // takes the size that its children need
  FIELDS(m_spacing, m_padding, m_align, m_fits)

 private:
  std::vector<Ref<Object>> m_items;
};

// From left to right.
class RowLayout : public Layout {
 public:
  void Recompute() override;

 private:
  bool m_stretch = false;  // shares the width among the children, and gives each the whole height
  FIELDS(m_stretch)
};

// From top to bottom.
class ColumnLayout : public Layout {
 public:
  void Recompute() override;

 private:
  bool m_stretch = false;  // shares the height among the children, and gives each the whole width
  FIELDS(m_stretch)
};

// Cells of one size, row by row from the top.
class GridLayout : public Layout {
 public:
  void Recompute() override;
  glm::vec2 GetCellSize() const { return m_cell; }
  void SetCellSize(glm::vec2 size);

 private:
  glm::vec2 m_cell{100, 100};
  int m_columns = 0;  // 0 is as many as fit
  FIELDS(m_cell, m_columns)
};

// Leaves its object out of the layout above it.
class LayoutExempt : public Component {};

}  // namespace engine

#pragma once
#include <vector>

#include "game/framework/atlas/IntegerRectangle.h"

namespace Plexa {

// Finds places for pictures on one page of an atlas. Free areas may overlap each other, but never a place that is
// taken.
class DynamicAtlasPage {
 public:
  // A picture lies in the middle of its place, with this much free on each side.
  static constexpr int kOffset = 3;
  static constexpr int kPadding = 2 * kOffset;

  explicit DynamicAtlasPage(int size) : m_size(size), m_freeAreasList{{0, 0, size, size}} {}

  // A place for a picture of this size, no larger than the page; of no width when there is none.
  IntegerRectangle InsertArea(int width, int height);
  void ReleaseArea(const IntegerRectangle& place) { m_freeAreasList.push_back(place); }
  // As one with the free areas that continue it, if there are any.
  bool OnMergeArea(IntegerRectangle area);
  static engine::Color GetRandomColor();  // to tell areas apart in a picture of the page

  const std::vector<IntegerRectangle>& GetFreeAreasList() const { return m_freeAreasList; }

 private:
  int GetFreeAreaIndex(int width, int height) const;
  void GenerateNewFreeAreas(const IntegerRectangle& taken);

  int m_size;
  std::vector<IntegerRectangle> m_freeAreasList;
};

}  // namespace Plexa

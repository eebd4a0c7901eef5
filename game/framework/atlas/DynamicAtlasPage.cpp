#include "game/framework/atlas/DynamicAtlasPage.h"

#include <algorithm>

#include "engine/core/Random.h"

namespace Plexa {

using Areas = std::vector<IntegerRectangle>;

static void RemoveUnordered(Areas& areas, std::size_t index) {
  areas[index] = areas.back();
  areas.pop_back();
}

IntegerRectangle DynamicAtlasPage::InsertArea(int width, int height) {
  const int index = GetFreeAreaIndex(width, height);
  if (index < 0) return {};
  const IntegerRectangle area = m_freeAreasList[static_cast<std::size_t>(index)];
  const IntegerRectangle place{area.x, area.y, std::min(width + kPadding, area.width),
                               std::min(height + kPadding, area.height)};
  GenerateNewFreeAreas(place);
  return place;
}

bool DynamicAtlasPage::OnMergeArea(IntegerRectangle area) {
  const auto continues = [&area](const IntegerRectangle& other) {
    const bool isBeside = other.y == area.y && other.height == area.height;
    const bool isAbove = other.x == area.x && other.width == area.width;
    return (isBeside && (other.x == area.Right() || other.Right() == area.x)) ||
           (isAbove && (other.y == area.Top() || other.Top() == area.y));
  };
  const auto before = m_freeAreasList.size();
  while (true) {
    const auto at = std::ranges::find_if(m_freeAreasList, continues);
    if (at == m_freeAreasList.end()) break;
    const int x = std::min(area.x, at->x);
    const int y = std::min(area.y, at->y);
    area = {x, y, std::max(area.Right(), at->Right()) - x, std::max(area.Top(), at->Top()) - y};
    m_freeAreasList.erase(at);
  }
  m_freeAreasList.push_back(area);
  return m_freeAreasList.size() <= before;
}

engine::Color DynamicAtlasPage::GetRandomColor() {
  const auto part = [] { return static_cast<float>(engine::Random::Range(0, 1000)) * 0.001f; };
  return {part(), part(), part(), 1};
}

// The leftmost area that is large enough, of equal ones the latest; or at once one that fits exactly.
int DynamicAtlasPage::GetFreeAreaIndex(int width, int height) const {
  // A picture nearly as large as the page has to do without some of the space around it.
  width = std::min(width + kPadding, m_size);
  height = std::min(height + kPadding, m_size);
  int best = -1;
  int bestX = m_size + 1;
  for (int i = static_cast<int>(m_freeAreasList.size()) - 1; i >= 0; --i) {
    const IntegerRectangle& area = m_freeAreasList[static_cast<std::size_t>(i)];
    if (area.x >= bestX || area.width < width || area.height < height) continue;
    if (area.width == width && area.width <= area.height && area.Right() < m_size) return i;
    best = i;
    bestX = area.x;
    if (area.height == height && area.width >= height) return i;
  }
  return best;
}

// What is left of an area beside a divider; the pieces overlap where they meet.
static void GenerateDividedAreas(const IntegerRectangle& divider, const IntegerRectangle& area, Areas& pieces) {
  const auto add = [&pieces](int x, int y, int width, int height) {
    if (width > 0 && height > 0) pieces.push_back({x, y, width, height});
  };
  add(divider.Right(), area.y, area.Right() - divider.Right(), area.height);
  add(area.x, area.y, divider.x - area.x, area.height);
  add(area.x, divider.Top(), area.width, area.Top() - divider.Top());
  add(area.x, area.y, area.width, divider.y - area.y);
}

// Drops what lies inside another one.
static void FilterSelfSubAreas(Areas& areas) {
  const auto isInside = [](const IntegerRectangle& a, const IntegerRectangle& b) {
    return a.x >= b.x && a.y >= b.y && a.Right() <= b.Right() && a.Top() <= b.Top();
  };
  for (std::size_t i = areas.size(); i-- > 0;) {
    for (std::size_t j = areas.size(); j-- > 0;) {
      if (i == j || !isInside(areas[i], areas[j])) continue;
      RemoveUnordered(areas, i);
      break;
    }
  }
}

void DynamicAtlasPage::GenerateNewFreeAreas(const IntegerRectangle& taken) {
  const IntegerRectangle divider{taken.x, taken.y, taken.width + kPadding, taken.height + kPadding};
  Areas pieces;
  for (std::size_t i = m_freeAreasList.size(); i-- > 0;) {
    const IntegerRectangle area = m_freeAreasList[i];
    if (taken.x >= area.Right() || area.x > divider.Right() || taken.y >= area.Top() || area.y > divider.Top()) {
      continue;
    }
    GenerateDividedAreas(divider, area, pieces);
    RemoveUnordered(m_freeAreasList, i);
  }
  FilterSelfSubAreas(pieces);
  m_freeAreasList.insert(m_freeAreasList.end(), pieces.rbegin(), pieces.rend());
}

}  // namespace Plexa

#include "tools/pack/Pages.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

namespace pack {
namespace {
// The upper edge of what lies on a page, as steps from left to right.
class Skyline {
 public:
  Skyline(int width, int largest) : m_width(width), m_largest(largest), m_steps{{0, 0}} {}

  // The lowest place that is wide enough; none below the largest page's height.
  bool Add(Size size, int& x, int& y) {
    int best = m_largest + 1;
    for (const Step& step : m_steps) {
      if (step.x + size.width > m_width) break;
      const int top = HighestBetween(step.x, step.x + size.width);
      if (top + size.height < best) {
        best = top + size.height;
        x = step.x;
        y = top;
      }
    }
    if (best > m_largest) return false;
    Raise(x, x + size.width, best);
    m_height = std::max(m_height, best);
    return true;
  }
  int GetHeight() const { return m_height; }

 private:
  struct Step {
    int x, y;
  };

  int HighestBetween(int left, int right) const {
    int highest = 0;
    for (std::size_t i = 0; i < m_steps.size() && m_steps[i].x < right; ++i) {
      const int end = i + 1 < m_steps.size() ? m_steps[i + 1].x : m_width;
      if (end > left) highest = std::max(highest, m_steps[i].y);
    }
    return highest;
  }
  void Raise(int left, int right, int y) {
    const auto after = std::find_if(m_steps.rbegin(), m_steps.rend(), [&](const Step& s) { return s.x <= right; });
    const int rest = after->y;
    std::erase_if(m_steps, [&](const Step& s) { return s.x >= left && s.x <= right; });
    const auto at = std::find_if(m_steps.begin(), m_steps.end(), [&](const Step& s) { return s.x > left; });
    const auto step = m_steps.insert(at, {left, y});
    if (right < m_width) m_steps.insert(step + 1, {right, rest});
  }

  int m_width;
  int m_largest;
  int m_height = 0;
  std::vector<Step> m_steps;
};
}  // namespace

// Puts as many of the pictures on a page as fit; returns the others.
static std::vector<std::size_t> Fill(Skyline& page, const std::vector<Size>& sizes,
                                     const std::vector<std::size_t>& order, std::vector<Place>& places) {
  std::vector<std::size_t> left;
  for (const std::size_t i : order) {
    if (!page.Add(sizes[i], places[i].x, places[i].y)) left.push_back(i);
  }
  return left;
}

Layout LayOut(const std::vector<Size>& pictures, int usual) {
  std::vector<Size> sizes;
  for (const Size& size : pictures) sizes.push_back({size.width + 2 * kMargin, size.height + 2 * kMargin});
  std::vector<std::size_t> order(sizes.size());
  std::iota(order.begin(), order.end(), 0);
  std::stable_sort(order.begin(), order.end(), [&](std::size_t a, std::size_t b) {
    return sizes[a].height != sizes[b].height ? sizes[a].height > sizes[b].height : sizes[a].width > sizes[b].width;
  });

  Layout layout{{}, std::vector<Place>(sizes.size())};
  while (!order.empty()) {
    const Size& highest = sizes[order.front()];
    const int largest = std::max({usual, highest.width, highest.height});
    if (largest > kLargestPage) throw std::runtime_error("a picture is larger than a page");
    int width = 0;
    for (const std::size_t i : order) width = std::max(width, sizes[i].width);
    int best = largest;
    int smallest = largest * largest + 1;
    for (; width <= largest; width += 16) {
      Skyline page(width, largest);
      std::vector<Place> places(sizes.size());
      if (Fill(page, sizes, order, places).empty() && page.GetHeight() * width < smallest) {
        smallest = page.GetHeight() * width;
        best = width;
      }
    }
    Skyline page(best, largest);
    auto left = Fill(page, sizes, order, layout.places);
    for (const std::size_t i : order) layout.places[i].page = static_cast<int>(layout.pages.size());
    layout.pages.push_back({best, page.GetHeight()});
    order = std::move(left);
  }
  for (Place& place : layout.places) {
    place.x += kMargin;
    place.y += kMargin;
  }
  return layout;
}

}  // namespace pack

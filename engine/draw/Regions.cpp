#include "engine/draw/Regions.h"

#include <cstring>

namespace engine {
namespace {

using Quad = DrawList::Quad;

constexpr std::size_t kMost = 4;

bool Same(const Quad& a, const Quad& b) { return std::memcmp(&a, &b, sizeof(Quad)) == 0; }

// Joins what overlaps, or, when there are too many, what wastes least.
void Insert(std::vector<PixelRect>& regions, PixelRect added) {
  if (added.IsEmpty()) return;
  for (std::size_t i = 0; i < regions.size();) {
    if (!regions[i].Overlaps(added)) {
      ++i;
      continue;
    }
    added = added.Join(regions[i]);
    regions[i] = regions.back();
    regions.pop_back();
    i = 0;  // grown, it may reach others
  }
  regions.push_back(added);
  if (regions.size() <= kMost) return;
  std::size_t first = 0;
  std::size_t second = 1;
  long least = -1;
  for (std::size_t i = 0; i < regions.size(); ++i) {
    for (std::size_t j = i + 1; j < regions.size(); ++j) {
      const long waste = long(regions[i].Join(regions[j]).Area()) - regions[i].Area() - regions[j].Area();
      if (least < 0 || waste < least) {
        least = waste;
        first = i;
        second = j;
      }
    }
  }
  const PixelRect joined = regions[first].Join(regions[second]);
  regions.erase(regions.begin() + second);
  regions.erase(regions.begin() + first);
  Insert(regions, joined);
}

}  // namespace

const std::vector<PixelRect>& FindChanges(const std::vector<Quad>& before, const std::vector<Quad>& now,
                                          const PixelRect& all) {
  static std::vector<PixelRect> regions;
  regions.clear();
  std::size_t begin = 0;
  std::size_t endBefore = before.size();
  std::size_t endNow = now.size();
  while (begin < endBefore && begin < endNow && Same(before[begin], now[begin])) ++begin;
  while (endBefore > begin && endNow > begin && Same(before[endBefore - 1], now[endNow - 1])) {
    --endBefore;
    --endNow;
  }
  // As many as before: the unchanged ones between two changes are found too.
  const bool paired = endBefore == endNow;
  const auto add = [&](const PixelRect& bounds) {
    if (regions.size() != 1 || regions[0] != all) Insert(regions, bounds.Cut(all));
  };
  for (std::size_t i = begin; i < endBefore; ++i) {
    if (!paired || !Same(before[i], now[i])) add(before[i].bounds);
  }
  for (std::size_t i = begin; i < endNow; ++i) {
    if (!paired || !Same(before[i], now[i])) add(now[i].bounds);
  }
  return regions;
}

}  // namespace engine

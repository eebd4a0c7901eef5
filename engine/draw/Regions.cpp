#include "engine/draw/Regions.h"

#include <climits>
#include <cstring>

namespace engine {

using Quad = DrawList::Quad;

static constexpr std::size_t kMost = 32;
// One region more costs as much as painting so many pixels.
static constexpr int kWorth = 5000;

static bool Same(const Quad& a, const Quad& b) { return std::memcmp(&a, &b, sizeof(Quad)) == 0; }

// Joined with those that it overlaps, and with near ones.
static void Insert(std::vector<PixelRect>& regions, PixelRect added) {
  if (added.IsEmpty()) return;
  while (!regions.empty()) {
    // With which one the least is painted in vain.
    std::size_t best = 0;
    int least = INT_MAX;
    for (std::size_t i = 0; i < regions.size() && least >= 0; ++i) {
      const int waste =
          regions[i].Overlaps(added) ? -1 : regions[i].Join(added).Area() - regions[i].Area() - added.Area();
      if (waste >= least) continue;
      least = waste;
      best = i;
    }
    if (least > kWorth && regions.size() < kMost) break;
    added = added.Join(regions[best]);
    regions[best] = regions.back();
    regions.pop_back();
  }
  regions.push_back(added);
}

void FindChanges(const std::vector<Quad>& before, const std::vector<Quad>& now, const PixelRect& all,
                 std::vector<PixelRect>& regions) {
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
}

}  // namespace engine

#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

// The parts of the picture in which two lists differ: few, and none over another.
void FindChanges(const std::vector<DrawList::Quad>& before, const std::vector<DrawList::Quad>& now,
                 const PixelRect& all, std::vector<PixelRect>& regions);

}  // namespace engine

#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

// The parts of the picture in which two lists differ: few, and none over another. Valid until the next call.
const std::vector<PixelRect>& FindChanges(const std::vector<DrawList::Quad>& before,
                                          const std::vector<DrawList::Quad>& now, const PixelRect& all);

}  // namespace engine

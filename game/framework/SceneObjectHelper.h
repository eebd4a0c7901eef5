#pragma once
#include <string_view>

#include "engine/scene/Object.h"

namespace Nubra {

class SceneObjectHelper {
 public:
  // By a path from the top of the scenes, "[Tools]/PoolMgr". What is missing is made, and kept for ever. None for an
  // empty path.
  static engine::Ref<engine::Object> GetSceneObject(std::string_view path);
};

}  // namespace Nubra

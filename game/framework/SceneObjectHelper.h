#pragma once
#include <string_view>

#include "engine/scene/Object.h"

namespace Nubra {

class SceneObjectHelper {
 public:
  // By a path from the top of the scenes, "[Tools]/PoolMgr". What is missing is made if build is set, and then outlives
  // its scene if dontDestroy is set too. Otherwise none, as for an empty path.
  static engine::Ref<engine::Object> FindSceneObject(std::string_view path, bool build, bool dontDestroy);
};

}  // namespace Nubra

#include "game/framework/SceneObjectHelper.h"

#include "game/framework/Utils.h"

namespace Nubra {

engine::Ref<engine::Object> SceneObjectHelper::FindSceneObject(std::string_view path, bool build, bool dontDestroy) {
  engine::Ref<engine::Object> object;
  if (path.empty()) return object;
  for (const std::string_view name : Utils::Split(path, '/')) {
    auto next = object ? object->Find(name) : engine::Object::FindInScenes(name);
    if (!next) {
      if (!build) return nullptr;
      next = engine::Object::Make(std::string(name), object);
      if (!object && dontDestroy) next->KeepForever();
    }
    object = std::move(next);
  }
  return object;
}

}  // namespace Nubra

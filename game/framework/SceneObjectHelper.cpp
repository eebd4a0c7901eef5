#include "game/framework/SceneObjectHelper.h"

#include "game/framework/Utils.h"

namespace Nubra {

engine::Ref<engine::Object> SceneObjectHelper::GetSceneObject(std::string_view path) {
  engine::Ref<engine::Object> object;
  if (path.empty()) return object;
  for (const std::string_view name : Utils::Split(path, '/')) {
    auto next = object ? object->Find(name) : engine::Object::FindInScenes(name);
    if (!next) {
      next = engine::Object::Make(std::string(name), object);
      if (!object) next->KeepForever();
    }
    object = std::move(next);
  }
  return object;
}

}  // namespace Nubra

#include "phone/OnTop.h"

#include "engine/scene/Template.h"

namespace phone {

engine::Ref<engine::Object> ShowOnTop(std::string_view templateName) {
  const auto shown = engine::Template::Load(templateName);
  if (!shown) throw engine::Error("there is no template " + std::string(templateName));
  const auto object = shown->Make();
  object->KeepForever();
  object->SetLivesInPause();
  return object;
}

}  // namespace phone

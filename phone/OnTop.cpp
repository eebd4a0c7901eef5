#include "phone/OnTop.h"

#include "engine/motion/LastPicture.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"

namespace phone {

engine::Ref<engine::Object> ShowOnTop(std::string_view templateName) {
  const auto shown = engine::Template::Load(templateName);
  if (!shown) throw engine::Error("there is no template " + std::string(templateName));
  const auto object = shown->Make();
  object->KeepForever();
  object->SetLivesInPause();
  return object;
}

void TakeAway(const engine::Ref<engine::Object>& object) {
  engine::LastPicture::LetFade(*object->Get<engine::Canvas>());
  object->Destroy();
}

}  // namespace phone

#include "game/spare/ui/UIDialog.h"

#include "engine/scene/Register.h"

COMPONENT(UIDialog)

void UIDialog::Show(const engine::Ref<engine::Object>& canvas) {
  const auto place = canvas ? canvas : engine::Object::FindInScenes("Canvas");
  if (place) GetObject()->SetParent(place, false);
}

void UIDialog::Dismiss(const std::string& button) {
  const auto object = GetObject();
  delegateDismiss(*this, button);
  if (object) object->Destroy();
}

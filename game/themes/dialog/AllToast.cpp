#include "game/themes/dialog/AllToast.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Register.h"
#include "engine/ui/Canvas.h"

namespace UI_B {

COMPONENT(AllToast)

void AllToast::Rise() {
  const auto toast = GetObject();
  toast->SetLocalPosition({0, -50, 0});
  engine::MoveToLocalY(toast, 60, 1.417f)->SetEase(engine::Ease::OutCubic);
  engine::FadeTo(Get<engine::Group>(), 1, 0.33f);
  CallLater(engine::Bind<&AllToast::Vanish>(this), 1.63f);
}

void AllToast::Vanish() { engine::FadeTo(Get<engine::Group>(), 0, 0.5f); }

}  // namespace UI_B

#include "engine/ui/layout/SafeArea.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Register.h"

namespace engine {

COMPONENT(SafeArea)

static std::optional<Rect> s_area;

Rect SafeArea::Get() { return s_area.value_or(Rect{{0, 0}, Camera::ScreenSize()}); }
void SafeArea::Set(const Rect& area) { s_area = area; }

void SafeArea::OnEnable() {
  const Rect area = Get();
  const glm::vec2 screen = Camera::ScreenSize();
  GetObject()->SetAnchors(area.min / screen, area.Max() / screen);
  GetObject()->SetSizeDelta({0, 0});
  GetObject()->SetAnchoredPosition(glm::vec2(0, 0));
}

}  // namespace engine

#include "engine/ui/layout/SafeArea.h"

#include "engine/draw/Camera.h"

namespace engine {

static std::optional<Rect> s_area;

Rect SafeArea::Get() { return s_area.value_or(Rect{{0, 0}, Camera::ScreenSize()}); }
void SafeArea::Set(const Rect& area) { s_area = area; }

}  // namespace engine

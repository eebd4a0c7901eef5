#include "engine/draw/WindowPart.h"

#include <SDL_video.h>
#include <epoxy/glx.h>

#include <cstring>

namespace engine {

// Nobody sees this one: what was drawn is there.
static bool IsOffscreen() { return std::strcmp(SDL_GetCurrentVideoDriver(), "offscreen") == 0; }

bool WindowPart::IsPossible() {
  if (IsOffscreen()) return true;
  if (std::strcmp(SDL_GetCurrentVideoDriver(), "x11") != 0) return false;
  Display* display = glXGetCurrentDisplay();
  return display && epoxy_has_glx_extension(display, DefaultScreen(display), "GLX_MESA_copy_sub_buffer");
}

void WindowPart::Show(const PixelRect& part) {
  if (IsOffscreen()) return;
  glXCopySubBufferMESA(glXGetCurrentDisplay(), glXGetCurrentDrawable(), part.left, part.bottom, part.right - part.left,
                       part.top - part.bottom);
}

}  // namespace engine

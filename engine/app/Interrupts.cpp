#include "engine/app/Interrupts.h"

#include <SDL_syswm.h>
#include <X11/Xlib.h>

#include <csignal>
#include <utility>

namespace engine {

static volatile std::sig_atomic_t s_hungUp = 0;
static volatile std::sig_atomic_t s_continued = 0;
static bool s_displayGone = false;

static void Handle(int number, void (*handler)(int)) {
  struct sigaction action {};
  sigaction(number, nullptr, &action);
  if (action.sa_handler != SIG_DFL) return;  // nohup, for one, has reasons to ignore it
  action.sa_handler = handler;
  action.sa_flags = SA_RESTART;
  sigaction(number, &action, nullptr);
}

void Interrupts::Listen() {
  Handle(SIGHUP, [](int) { s_hungUp = 1; });
  Handle(SIGCONT, [](int) { s_continued = 1; });
  Handle(SIGPIPE, SIG_IGN);  // a line for the log that nobody reads any more is no reason to die
  s_continued = 0;

  SDL_SysWMinfo info;
  SDL_VERSION(&info.version);
  if (!SDL_GetWindowWMInfo(SDL_GL_GetCurrentWindow(), &info) || info.subsystem != SDL_SYSWM_X11) return;
  // X would end the program on the spot. Wayland's end comes as a common quit.
  XSetIOErrorExitHandler(
      info.info.x11.display, [](Display*, void*) { s_displayGone = true; }, nullptr);
}

bool Interrupts::IsEndNear() { return s_hungUp || s_displayGone; }
bool Interrupts::IsDisplayGone() { return s_displayGone; }
bool Interrupts::WasStopped() {
  const bool stopped = s_continued;
  s_continued = 0;
  return stopped;
}

}  // namespace engine

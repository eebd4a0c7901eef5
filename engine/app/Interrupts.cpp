#include "engine/app/Interrupts.h"

#include <csignal>
#include <cstdlib>

#include "engine/scene/World.h"

// The macros of X spoil what comes after them.
#include <X11/Xlib.h>

namespace engine {

static volatile std::sig_atomic_t s_hungUp = 0;
static volatile std::sig_atomic_t s_continued = 0;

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

  // Xlib would end the program when the server refuses something, be it a part of a picture that lies outside because
  // the window has shrunk just now.
  XSetErrorHandler([](Display*, XErrorEvent*) { return 0; });

  // Wayland's end comes as a common quit. After X's, drivers crash with whatever they are asked to do next, be it only
  // to clean up.
  XSetIOErrorHandler([](Display*) {
    World::TellQuit();
    std::_Exit(1);
    return 0;
  });
}

bool Interrupts::IsHungUp() { return s_hungUp; }

bool Interrupts::WasStopped() {
  const bool stopped = s_continued;
  s_continued = 0;
  return stopped;
}

}  // namespace engine

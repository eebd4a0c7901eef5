#include "engine/web/OpenLink.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <thread>

namespace engine {

static bool IsLink(const std::string& address) {
  const auto begins = [&address](std::string_view scheme) {
    return address.size() > scheme.size() &&
           std::equal(scheme.begin(), scheme.end(), address.begin(),
                      [](char a, char b) { return a == (b >= 'A' && b <= 'Z' ? b - 'A' + 'a' : b); });
  };
  const bool plain =
      std::none_of(address.begin(), address.end(), [](char c) { return (c >= 0 && c <= ' ') || c == 127; });
  return plain && (begins("https://") || begins("http://") || begins("mailto:"));
}

bool OpenLink(const std::string& address) {
  if (!IsLink(address)) return false;
  char program[] = "xdg-open";
  std::string argument = address;
  char* words[] = {program, argument.data(), nullptr};
  // In a session of its own: the browser stays when the game is stopped from its terminal.
  posix_spawnattr_t attributes;
  posix_spawnattr_init(&attributes);
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);
  pid_t process = 0;
  const bool started = posix_spawnp(&process, program, nullptr, &attributes, words, environ) == 0;
  posix_spawnattr_destroy(&attributes);
  // It may run as long as the browser does; somebody has to take note of its end.
  if (started) std::thread([process] { waitpid(process, nullptr, 0); }).detach();
  return started;
}

}  // namespace engine

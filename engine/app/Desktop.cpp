#include "engine/app/Desktop.h"

#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <thread>

namespace engine {

bool Desktop::Start(std::vector<std::string> command) {
  std::vector<char*> words;
  for (std::string& word : command) words.push_back(word.data());
  words.push_back(nullptr);
  // In a session of its own: a browser stays when the game is stopped from its terminal.
  posix_spawnattr_t attributes;
  posix_spawnattr_init(&attributes);
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID | POSIX_SPAWN_SETSIGDEF);
  sigset_t signals;  // that the game ignores, and others shouldn't
  sigemptyset(&signals);
  sigaddset(&signals, SIGPIPE);
  posix_spawnattr_setsigdefault(&attributes, &signals);
  pid_t process = 0;
  const bool started = posix_spawnp(&process, words[0], nullptr, &attributes, words.data(), environ) == 0;
  posix_spawnattr_destroy(&attributes);
  // It may run for hours; somebody has to take note of its end.
  if (started) std::thread([process] { waitpid(process, nullptr, 0); }).detach();
  return started;
}

// Desktops read some tags in a notification's text.
static std::string Escape(const std::string& text) {
  std::string plain;
  for (const char c : text) {
    if (c == '&') {
      plain += "&amp;";
    } else if (c == '<') {
      plain += "&lt;";
    } else {
      plain += c;
    }
  }
  return plain;
}

bool Desktop::Notify(const std::string& title, const std::string& text) {
  return Start({"notify-send", "--app-name=Spider", "--", title, Escape(text)});
}

std::string Desktop::GetSystem() {
  utsname system{};
  uname(&system);
  return std::string(system.sysname) + " " + system.release + " " + system.machine;
}

}  // namespace engine

#pragma once
#include <string>
#include <vector>

namespace engine {

// The desktop and its other programs. The only place that starts any.
class Desktop {
 public:
  // A program and its arguments, as they are and never through a shell. It goes on when the game ends. False when there
  // is no such program.
  static bool Start(std::vector<std::string> command);

  // Shows a notification where the desktop shows them all. False, and nothing more, where it has no way to do so.
  static bool Notify(const std::string& title, const std::string& text);

  static std::string GetSystem();  // "Linux 6.1.0 x86_64"
};

}  // namespace engine

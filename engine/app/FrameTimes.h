#pragma once
#include <string>
#include <vector>

namespace engine {

// How long frames take and how much memory the game has then, told for each command of a script: what a player sees on
// a slow machine, in figures.
class FrameTimes {
 public:
  FrameTimes();
  ~FrameTimes() { Tell(); }
  // The frames from now on belong to this command.
  void Begin(const std::string& command);
  // One frame: its seconds, the driver's included, and whether it drew anything.
  void Add(double seconds, bool drawn);

 private:
  void Tell();

  std::string m_command;  // with the short ones that led to it
  std::string m_current;
  std::vector<double> m_drawn;
  double m_worst = 0;  // of all frames: what is prepared without being drawn holds up the others too
  int m_frames = 0;
  double m_wall = 0;  // at the beginning of the command
  double m_cpu = 0;
};

}  // namespace engine

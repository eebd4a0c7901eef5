#include "engine/app/FrameTimes.h"

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fstream>

#include "engine/core/Memory.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"

namespace engine {

static constexpr double kShortest = 0.5;  // seconds that are worth a line

static double Now(clockid_t clock) {
  timespec time{};
  clock_gettime(clock, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// Since the system started this process; it counts in hundredths.
static double SecondsSinceStart() {
  std::ifstream file("/proc/self/stat");
  std::string word;
  std::getline(file, word, ')');  // number and name
  for (int i = 3; i <= 22; ++i) file >> word;
  return Now(CLOCK_BOOTTIME) - std::stod(word) / static_cast<double>(sysconf(_SC_CLK_TCK));
}

// Once it is drawn: what else its frame has to do keeps nobody from seeing it.
static void TellFirstPicture() {
  static bool told = false;
  if (told || Renderer::FinishDrawing() == 0) return;
  told = true;
  std::printf("first picture after %.0f ms\n", SecondsSinceStart() * 1000);
}

FrameTimes::FrameTimes() { World::AddSystem(World::Phase::Draw, &TellFirstPicture); }

void FrameTimes::Begin(const std::string& command) {
  if (command == m_current && m_frames > 0) return;
  m_current = command;
  // What a tap begins is seen while the script waits for it.
  if (!m_command.empty() && Now(CLOCK_MONOTONIC) - m_wall < kShortest) {
    m_command += ", " + command;
    return;
  }
  Tell();
  m_command = command;
  m_drawn.clear();
  m_frames = 0;
  m_worst = 0;
  m_wall = Now(CLOCK_MONOTONIC);
  m_cpu = Now(CLOCK_PROCESS_CPUTIME_ID);
}

void FrameTimes::Add(double seconds, bool drawn) {
  m_worst = std::max(m_worst, seconds);
  ++m_frames;
  if (drawn) m_drawn.push_back(seconds);
}

void FrameTimes::Tell() {
  const double passed = Now(CLOCK_MONOTONIC) - m_wall;
  if (m_frames == 0 || passed < kShortest) return;
  const double cpu = Now(CLOCK_PROCESS_CPUTIME_ID) - m_cpu;
  std::printf("%-32s %5d frames, %5d drawn", m_command.c_str(), m_frames, static_cast<int>(m_drawn.size()));
  if (!m_drawn.empty()) {
    std::sort(m_drawn.begin(), m_drawn.end());
    std::printf(": %.1f ms in the median, %.1f ms at worst", m_drawn[m_drawn.size() / 2] * 1000, m_worst * 1000);
  }
  const auto memory = static_cast<int>(Memory::Measure().reserved >> 20);
  std::printf("; %.2f %% of a core; %d MB\n", cpu / passed * 100, memory);
}

}  // namespace engine

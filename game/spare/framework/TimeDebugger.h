#pragma once
#include <chrono>
#include <string>
#include <vector>

namespace Nubra {

// A stopwatch for developers: named times, one inside the other, in one report.
class TimeDebugger {
 public:
  static inline bool SHOW_LOG = true;  // off: no reports
  static TimeDebugger& S();            // shared by all who want no stopwatch of their own

  explicit TimeDebugger(std::string name) : m_name(std::move(name)) {}

  void Begin(std::string name) { m_begun.push_back({std::move(name), Clock::now()}); }
  // Of the time that was begun last.
  void End();
  void Reset() { *this = TimeDebugger(std::move(m_name)); }
  // Those that took more than some milliseconds, in the order in which they ended, as a warning of the framework's log.
  void Dump(int min) const;

 private:
  using Clock = std::chrono::steady_clock;
  struct TimeItem {
    std::string name;
    Clock::time_point begin;
    Clock::duration passed{};
  };

  std::string m_name;
  std::vector<TimeItem> m_begun;
  std::vector<TimeItem> m_ended;
};

}  // namespace Nubra

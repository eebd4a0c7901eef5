#include "game/framework/logs/TimeDebugger.h"

namespace Nubra {

void TimeDebugger::End() {
  if (m_begun.empty()) return;
  m_ended.push_back(std::move(m_begun.back()));
  m_begun.pop_back();
  m_ended.back().passed = Clock::now() - m_ended.back().begin;
}

std::string TimeDebugger::Dump(int min) const {
  using Ticks = std::chrono::duration<long long, std::ratio<1, 10'000'000>>;
  std::string text = "Begin Dump Time Debugger :" + m_name + "\n\n";
  for (const TimeItem& item : m_ended) {
    const auto milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(item.passed).count();
    const auto ticks = std::chrono::duration_cast<Ticks>(item.passed).count();
    if (milliseconds <= min) continue;
    text += "#      " + item.name + ": [PassTime:" + std::to_string(milliseconds) +
            ", PassTicks:" + std::to_string(ticks) + "]\n";
  }
  return text + "\nEnd Dump Time Debugger :" + m_name;
}

}  // namespace Nubra

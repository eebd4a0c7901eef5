#include "game/table/animations/TableAnimation.h"

#include "game/table/TableCanvas.h"

namespace CardGame {

void TableAnimation::DoAnimation(TableCanvas& tableUI, engine::Callback<> finishedAction) {
  m_tableUI = &tableUI;
  m_finishedAction = std::move(finishedAction);
  m_running = true;
  Start();
}

void TableAnimation::Cancel() {
  if (!std::exchange(m_running, false)) return;
  Stop();
  m_finishedAction = nullptr;
}

void TableAnimation::Finish() {
  m_running = false;
  std::exchange(m_finishedAction, nullptr)();
}

}  // namespace CardGame

#pragma once
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "game/table/animations/AnimationTag.h"

namespace CardGame {

class CardUI;
struct CardUIStatus;
class TableCanvas;

using CardUIs = std::vector<engine::Ref<CardUI>>;
using CardUIStatuses = std::vector<CardUIStatus>;

// One visible change of the table, played once. The table knows it by its tag. Made with engine::MakeOwned: its tweens
// and timers call its methods and so keep it in memory, also when the table shows another one already.
class TableAnimation : public engine::Target {
 public:
  explicit TableAnimation(AnimationTag aTag) : tag(aTag) {}

  // Reports its end once, perhaps inside the call. Every animation does, or the game would stand still.
  void DoAnimation(TableCanvas& tableUI, engine::Callback<> finishedAction);
  // Stops it, without a report unless its class says otherwise. The cards stay where they are. Does nothing when it has
  // not begun, or has ended.
  void Cancel();
  // The table has another size, and what lies on it other places. Only for those that play on.
  virtual void Refit() {}

  const AnimationTag tag;

 protected:
  virtual void Start() = 0;
  virtual void Stop() = 0;
  void Finish();
  const engine::Callback<>& GetFinishedAction() const { return m_finishedAction; }
  // Only once it has begun.
  template <class T = TableCanvas>
  T& GetTable() const {
    return static_cast<T&>(*m_tableUI);
  }

 private:
  engine::Ref<TableCanvas> m_tableUI;
  engine::Callback<> m_finishedAction;
  bool m_running = false;
};

}  // namespace CardGame

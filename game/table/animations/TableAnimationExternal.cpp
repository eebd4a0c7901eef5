#include "game/table/animations/TableAnimationExternal.h"

#include "game/table/TableCanvas.h"

namespace CardGame {

void TableAnimationExternal::Start() {
  m_atEnd = GetFinishedAction();
  bool taken = false;
  GetTable().playExternalAnimationDelegate(tag, engine::Bind<&TableAnimationExternal::OnEnd>(this), m_otherInfo, taken);
  if (!taken) OnEnd();
}

void TableAnimationExternal::OnEnd() { std::exchange(m_atEnd, nullptr)(); }

void TableAnimationExternal::Stop() { GetTable().stopExternalAnimationDelegate(tag); }

}  // namespace CardGame

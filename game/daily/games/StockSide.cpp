#include "game/daily/games/StockSide.h"

#include "engine/scene/Register.h"
#include "game/data/DataMgr.h"
#include "game/data/records/Settings.h"
#include "game/framework/events/EventSystem.h"
#include "game/framework/events/Messages.h"

namespace UI_B {

COMPONENT(StockSide)

void StockSide::OnStart() {
  Nubra::EventSystem::S()->Register(DatasChangedMessage::RefreshSettings, engine::Bind<&StockSide::Refresh>(this));
  Refresh();
}

void StockSide::Refresh(int, const engine::Values&) {
  GetObject()->SetParent(DataMgr::S()->settings->handMode ? m_right : m_left, false);
}

}  // namespace UI_B

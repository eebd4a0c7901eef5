#include "game/debug/DebugTool.h"

#include "engine/scene/Register.h"
#include "engine/ui/controls/InputField.h"
#include "game/data/DataMgr.h"
#include "game/data/records/Player.h"
#include "game/framework/Utils.h"
#include "game/framework/events/EventSystem.h"
#include "game/framework/events/Messages.h"
#include "game/framework/logs/DebugUtil.h"

namespace UI_B {

COMPONENT(DebugTool)

void DebugTool::SetLevel() {
  if (const auto level = Utils::ReadInt(m_inputLevel->GetText())) AddExp(DataMgr::S()->player->SetLevel(*level));
  m_inputLevel->SetText("");
}

void DebugTool::AddExp(int exp) {
  if (bAnim) return;
  bAnim = true;
  Player& player = *DataMgr::S()->player;
  const int total = player.GetTotalExp();
  player.SetDisplayExp(total);
  player.SetTotalExp(total + exp);
  DebugUtil::Log("DataMgr.S.player.level = " + std::to_string(player.GetLevel()) +
                 " DataMgr.S.player.totalExp = " + std::to_string(player.GetTotalExp()));
  auto& events = *Nubra::EventSystem::S();
  const engine::Callback<> shown = engine::Bind<&DebugTool::OnExpShown>(this);
  events.Send(UICommonMessage::TopBarShow);
  events.Send(UICommonMessage::RefreshExp, {exp, glm::vec3(0), shown});
}

// The tools may be closed by now, which would end a routine.
void DebugTool::OnExpShown() {
  DataMgr::S()->player->SetDisplayExp(-1);  // all of it is shown now
  CallLater(engine::Bind(this, [] { Nubra::EventSystem::S()->Send(UICommonMessage::TopBarHide); }), 0.5f);
  CallLater(engine::Bind(this, [this] { bAnim = false; }), 1);
}

}  // namespace UI_B

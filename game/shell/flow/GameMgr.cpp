#include "game/shell/flow/GameMgr.h"

#include "engine/scene/Register.h"
#include "game/cards/round/Round.h"
#include "game/framework/settings/SettingMgr.h"

using CloudBackup::Runtime::SettingMgr;

namespace UI_B {

COMPONENT(GameMgr)

static constexpr const char* kCurGameType = "GameMgr_curGameType";

GameMgr::GameType GameMgr::GetCurGameType() {
  if (m_curGameType == GameType::None) {
    const auto stored = static_cast<GameType>(SettingMgr::Instance()->GetInt(kCurGameType, 1));
    m_curGameType = stored == GameType::Challenge || stored == GameType::Events ? stored : GameType::Normal;
  }
  return m_curGameType;
}

void GameMgr::SetCurGameType(GameType type) {
  m_curGameType = type;
  SettingMgr::Instance()->SetInt(kCurGameType, static_cast<int>(type), false);
}

engine::Ref<GameMgr::Round> GameMgr::GetPlayingRound() const { return m_currentRound; }

engine::Ref<GameMgr::Round> GameMgr::GetRecordRound() const { return m_currentRound ? m_currentRound : m_lastRound; }

}  // namespace UI_B

#include "game/shell/page/GameStatusBar.h"

#include "engine/core/Clock.h"
#include "engine/scene/Register.h"
#include "engine/ui/Text.h"
#include "game/cards/round/Round.h"
#include "game/framework/Utils.h"
#include "game/shell/flow/GameMgr.h"
#include "game/table/SpiderTableCanvas.h"

namespace UI_B {

COMPONENT(GameStatusBar)

void GameStatusBar::OnStart() {
  SlidingBar::OnStart();
  GameMgr::S()->playingTableUI->moveCallback.Add(engine::Bind<&GameStatusBar::RefreshUI>(this));
  RefreshUI();
}

void GameStatusBar::OnDestroy() {
  SlidingBar::OnDestroy();
  const auto game = GameMgr::S();
  if (game && game->playingTableUI) {
    game->playingTableUI->moveCallback.Remove(engine::Bind<&GameStatusBar::RefreshUI>(this));
  }
}

void GameStatusBar::OnFrame() {
  if (!GameMgr::S()->GetPlayingRound()) return;
  m_timer += engine::Clock::DeltaTime();
  if (m_timer < 1) return;
  m_timer = 0;
  RefreshUI();
}

void GameStatusBar::RefreshUI() {
  const auto round = GameMgr::S()->GetRecordRound();
  if (!round) return;
  m_textMoves->SetText(std::to_string(round->GetMoves()));
  m_textScore->SetText(std::to_string(round->GetScore()));
  m_textTime->SetText(Utils::FormatClock(round->GetTimePassed()));
}

}  // namespace UI_B

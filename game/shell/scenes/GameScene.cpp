#include "game/shell/scenes/GameScene.h"

#include "engine/scene/Register.h"
#include "engine/ui/Canvas.h"
#include "game/cards/DataMgr.h"
#include "game/cards/round/Round.h"
#include "game/data/DataMgr.h"
#include "game/data/Settings.h"
#include "game/dialogs/MagicWandEffect.h"
#include "game/framework/events/EventSystem.h"
#include "game/framework/events/Messages.h"
#include "game/shell/flow/GameMgr.h"
#include "game/shell/ui/UIMgr.h"
#include "game/table/SpiderTableCanvas.h"
#include "game/table/TableState.h"

using CardGame::Setting;
using CardGame::Theme;

namespace UI_B {

COMPONENT(GameScene)

void GameScene::OnCreate() {
  UIMgr& ui = *UIMgr::S();
  ui.Reset();
  ui.uiCanvas = m_uiCanvas;
  ui.tableCanvas = m_tableUI->GetObject();
  GameMgr::S()->playingTableUI = m_tableUI;
  m_tableUI->playExternalAnimationDelegate = engine::Bind<&GameScene::OnPlayExternalTableAnimation>(this);
  Listen(true);
}

void GameScene::OnStart() {
  GameMgr& game = *GameMgr::S();
  game.HasSave() ? game.ResumeGame() : game.StartGradedGame();
  UIMgr::S()->PushUIPage(UIPageName::GamePage, true);
}

void GameScene::OnDestroy() { Listen(false); }

void GameScene::Listen(bool listens) {
  auto& events = *Nubra::EventSystem::S();
  const auto change = [&](auto message, auto listener) {
    listens ? static_cast<void>(events.Register(message, listener)) : events.UnRegister(message, listener);
  };
  change(GameMessage::StartNewGame, engine::Bind<&GameScene::OnStartNewGame>(this));
  change(GameMessage::ResumeGame, engine::Bind<&GameScene::OnResumeGame>(this));
  change(DatasChangedMessage::RefreshTheme, engine::Bind<&GameScene::OnRefreshTheme>(this));
  change(DatasChangedMessage::RefreshSettings, engine::Bind<&GameScene::OnRefreshSettings>(this));
}

void GameScene::OnStartNewGame(int, const engine::Values&) {
  GameMgr::S()->StartGradedGame();
  UIMgr::S()->ReplaceUIPage(UIPageName::GamePage, true);
}

void GameScene::OnResumeGame(int, const engine::Values&) {
  GameMgr::S()->ResumeGame();
  UIMgr::S()->ReplaceUIPage(UIPageName::GamePage, true);
}

// --- What the player has chosen

void GameScene::OnRefreshTheme(int, const engine::Values& param) {
  if (param.empty()) return;
  for (const auto type : {Theme::Type::CardFace, Theme::Type::TableBg, Theme::Type::TableEffect}) {
    m_tableUI->ReloadTheme(type);
  }
}

void GameScene::OnRefreshSettings(int, const engine::Values& param) {
  static constexpr int kAll = -1;
  const int changed = param.empty() ? kAll : param[0].Or(kAll);
  const Settings& chosen = *DataMgr::S()->settings;
  Setting& settings = CardGame::DataMgr::S()->settings;
  const auto refresh = [&](Setting::Type type, auto take) {
    if (changed != kAll && changed != static_cast<int>(type)) return;
    take();
    m_tableUI->ReloadSetting(type);
  };
  refresh(Setting::Type::CardSize,
          [&] { settings.cardSize = chosen.fontSize ? Setting::CardSize::Large : Setting::CardSize::Medium; });
  refresh(Setting::Type::AnimationSpeed,
          [&] { settings.animationSpeed = static_cast<Setting::AnimationSpeed>(chosen.animationSpeed.Get()); });
  refresh(Setting::Type::Hand, [&] { settings.hand = chosen.handMode ? Setting::Hand::Right : Setting::Hand::Left; });
}

// --- What the table can't play by itself

void GameScene::OnPlayExternalTableAnimation(CardGame::Spider::AnimationTag tag, engine::Callback<> finishedCallback,
                                             const engine::Values& param, bool& isTaken) {
  isTaken = tag == CardGame::Spider::AnimationTag::Magic;
  if (!isTaken) return;
  param.empty() ? finishedCallback() : MagicWandEffect::Show(param[0].As<glm::vec3>(), finishedCallback);
}

void GameScene::TellState(engine::Json& into) {
  CardGame::Spider::TellTable(*m_tableUI, GameMgr::S()->GetPlayingRound(),
                              UIMgr::S()->IsOpen(UIGlobalControlName::ControlBlock), into);
}

}  // namespace UI_B

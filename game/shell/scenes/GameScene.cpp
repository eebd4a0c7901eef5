#include "game/shell/scenes/GameScene.h"

#include "engine/scene/Register.h"
#include "engine/ui/Canvas.h"
#include "game/cards/DataMgr.h"
#include "game/cards/round/Round.h"
#include "game/data/DataMgr.h"
#include "game/data/records/Settings.h"
#include "game/debug/DebugMgr.h"
#include "game/dialogs/wand/MagicWandEffect.h"
#include "game/framework/events/EventSystem.h"
#include "game/framework/events/Messages.h"
#include "game/shell/flow/GameMgr.h"
#include "game/shell/ui/UIMgr.h"
#include "game/table/SpiderTableCanvas.h"
#include "game/table/TableState.h"
#include "game/tasks/journey/data/EventData.h"
#include "game/themes/Theme.h"

using CardGame::Setting;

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
  if (game.HasSave()) {
    game.ResumeGame();
  } else if (game.GetCurGameType() == GameMgr::GameType::Events) {
    game.StartEventsGame(EEnterType::FirstGame);
  } else {
    game.StartGradedGame();
  }
  UIMgr::S()->PushUIPage(UIPageName::GamePage, true);
  game.TellIfSavingFails();
  DebugMgr::Install();
}

void GameScene::OnDestroy() { Listen(false); }

void GameScene::Listen(bool listens) {
  auto& events = *Nubra::EventSystem::S();
  events.Listen(GameMessage::StartNewGame, engine::Bind<&GameScene::OnStartNewGame>(this), listens);
  events.Listen(GameMessage::ResumeGame, engine::Bind<&GameScene::OnResumeGame>(this), listens);
  events.Listen(DatasChangedMessage::RefreshTheme, engine::Bind<&GameScene::OnRefreshTheme>(this), listens);
  events.Listen(DatasChangedMessage::RefreshSettings, engine::Bind<&GameScene::OnRefreshSettings>(this), listens);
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
  using ItemType = ThemeItem::ItemType;
  if (param.empty()) return;
  Theme& chosen = *DataMgr::S()->theme;
  CardGame::DataMgr& looks = *CardGame::DataMgr::S();
  const auto changes = [changed = param[0].As<ItemType>()](ItemType kind) {
    return changed == kind || changed == ItemType::AllThemes;
  };
  if (changes(ItemType::CardFace)) {
    // Cards that the player hasn't bought yet look as at first.
    const auto face = chosen.GetSelectedCardFace();
    const int first = chosen.GetAll(ItemType::CardFace).front()->cardGameThemeIndex;
    for (int card = 0; card < ThemeItemCardFace::kCards; ++card) {
      const bool has = face->unlockedDetails[static_cast<std::size_t>(card)];
      looks.SetUsingCardFaceThemeIndex(card, has ? face->cardGameThemeIndex : first);
    }
  }
  if (changes(ItemType::CardBack)) looks.SetUsingCardBackThemeIndex(chosen.GetCurrentIndex(ItemType::CardBack));
  if (changes(ItemType::CardFace) || changes(ItemType::CardBack))
    m_tableUI->ReloadTheme(CardGame::Theme::Type::CardFace);
  if (changes(ItemType::Background)) {
    looks.SetUsingTableThemeIndex(chosen.GetCurrentIndex(ItemType::Background));
    m_tableUI->ReloadTheme(CardGame::Theme::Type::TableBg);
  }
  if (changes(ItemType::Effect)) {
    looks.SetUsingEffectThemeIndex(chosen.GetCurrentIndex(ItemType::Effect));
    m_tableUI->ReloadTheme(CardGame::Theme::Type::TableEffect);
  }
  if (changes(ItemType::WinAnimation)) {
    const auto next = chosen.GetSpecifiedWinAnimation();
    looks.SetSpecifiedAnimationIndex(next ? next->cardGameThemeIndex : -1);
    std::vector<int> used;
    for (const auto& item : chosen.GetSelectedWinAnimations()) used.push_back(item->cardGameThemeIndex);
    looks.SetUsingAnimationThemeIndexes(std::move(used));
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

void GameScene::OnPlayExternalTableAnimation(CardGame::AnimationTag tag, engine::Callback<> finishedCallback,
                                             const engine::Values& param, bool& isTaken) {
  isTaken = tag == CardGame::AnimationTag::Magic;
  if (!isTaken) return;
  param.empty() ? finishedCallback() : MagicWandEffect::Show(param[0].As<glm::vec3>(), finishedCallback);
}

void GameScene::TellState(engine::Json& into) {
  CardGame::Spider::TellTable(*m_tableUI, GameMgr::S()->GetPlayingRound(),
                              UIMgr::S()->IsOpen(UIGlobalControlName::ControlBlock), into);
}

}  // namespace UI_B

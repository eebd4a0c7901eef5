#include "game/debug/TableScene.h"

#include <algorithm>
#include <array>

#include "engine/core/Log.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Register.h"
#include "engine/scene/Template.h"
#include "engine/sound/AudioSource.h"
#include "engine/storage/KeyStore.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "game/cards/DataMgr.h"
#include "game/cards/round/Round.h"
#include "game/table/SpiderTableCanvas.h"

using CardGame::Setting;
using CardGame::Theme;
using CardGame::Spider::AnimationTag;
using CardGame::Spider::GameMode;
using CardGame::Spider::Round;
using CardGame::Spider::RoundStatus;

COMPONENT(TableScene)

static constexpr const char* kSave = "TableScene_Save";
static constexpr const char* kMode = "TableScene_Mode";

void TableScene::OnCreate() {
  Use(*this);
  m_table->animationStartCallback.Add(engine::Bind<&TableScene::OnAnimationStart>(this));
  m_table->animationFinishedCallback.Add(engine::Bind<&TableScene::OnAnimationFinished>(this));
  m_table->animationCancelCallback.Add(engine::Bind<&TableScene::OnAnimationCancelled>(this));
  m_table->moveCallback.Add(engine::Bind<&TableScene::OnMove>(this));
  m_table->playExternalAnimationDelegate = engine::Bind<&TableScene::PlayMagic>(this);
}

void TableScene::OnStart() {
  for (const auto& button : GetObject()->Find("Bars/Tools")->GetAllBelow<engine::Button>()) {
    button->Clicked().Add(engine::Bind<&TableScene::PlayTap>(this));
  }
  for (const auto type : {Theme::Type::CardFace, Theme::Type::TableBg, Theme::Type::TableEffect}) {
    m_table->ReloadTheme(type);
  }
  m_mode = static_cast<GameMode>(std::clamp(engine::KeyStore::Game().GetInt(kMode), 0, 3));
  ShowMode();
  StartRoutine(Begin());
}

engine::Routine TableScene::Begin() {
  co_await engine::NextFrame();  // the cards have to start first
  if (!ResumeRound()) NewDeal();
}

// --- The round

void TableScene::NewDeal() {
  // Each kind of win comes in its turn.
  CardGame::DataMgr& data = *CardGame::DataMgr::S();
  data.SetSpecifiedAnimationIndex(m_wins % static_cast<int>(data.GetCardGameDefines().winAnimationThemes.size()));
  m_round = engine::MakeOwned<Round>();
  m_round->InitByRandom(m_mode);
  m_table->CancelCurrentAnimation(true);
  m_table->BindGameRound(m_round);
  m_table->ShowGame(true);
  ShowButtons();
}

bool TableScene::ResumeRound() {
  const std::string save = engine::KeyStore::Game().GetString(kSave);
  if (save.empty()) return false;
  try {
    const auto saved = Round::FromSave(save);
    m_round = engine::MakeOwned<Round>();
    m_round->InitDataBySavedObj(*saved);
  } catch (const engine::Error& error) {
    engine::Log::Warning(std::string("the saved round can't be read: ") + error.what());
    return false;
  }
  m_table->SetGameRound(m_round);
  m_table->ShowGame(false);
  const auto status = m_round->GetStatus();
  if (status == RoundStatus::Autocompleting || status == RoundStatus::Win) m_table->WinDirectly();
  return true;
}

engine::Routine TableScene::DealAgain() {
  co_await engine::Seconds(0.6f);
  NewDeal();
}

void TableScene::SaveGame(bool bForce) {
  // While the wand is at work, what was saved before stays: a game that ends here waves it again.
  if (!m_round || (!bForce && m_round->IsUserExtraInfo("DoMagic", "true"))) return;
  if (const auto save = m_round->GetJsonString()) engine::KeyStore::Game().SetString(kSave, *save);
}

void TableScene::OnPause(bool paused) {
  if (paused) SaveGame(false);
}

void TableScene::OnQuit() { SaveGame(false); }

// --- Buttons

void TableScene::Choose(GameMode mode) {
  m_mode = mode;
  engine::KeyStore::Game().SetInt(kMode, static_cast<int>(mode));
  ShowMode();
  NewDeal();
}

void TableScene::ShowMode() {
  for (std::size_t i = 0; i < m_modes.size(); ++i) {
    const bool isChosen = i == static_cast<std::size_t>(m_mode);
    m_modes[i]->SetSprite(engine::Sprite::Load(isChosen ? "ui/button_round_main" : "ui/button_round"));
  }
}

void TableScene::Undo() {
  m_table->Undo();
  if (m_round) m_round->AddUndoTimes();
}

void TableScene::Hint() {
  if (m_table->IsCardDragging()) return;
  m_table->Hint();
  if (m_round) m_round->AddHintTimes();
}

void TableScene::Wand() { m_table->Magic(); }
void TableScene::AutoComplete() { m_table->AutoComplete(); }

void TableScene::SkipWin() {
  if (IsWinAnimation(m_table->CurAnimTag())) m_table->CancelSpecifiedAnimation(m_table->CurAnimTag());
}

void TableScene::OnMove() {
  ShowButtons();
  SaveGame(false);
}

void TableScene::ShowButtons() {
  m_undo->SetInteractable(m_round && m_round->CanUndo_RefreshUndoIcon());
  m_autoComplete->SetInteractable(m_round && m_round->GetStatus() == RoundStatus::Autocompletable);
}

void TableScene::OnFrame() {
  if (engine::Pointer::WasPressed()) m_table->EndHints();
  if (!m_round) return;
  const auto show = [](int& shown, int value, const engine::Ref<engine::Text>& text, auto write) {
    if (std::exchange(shown, value) != value) text->SetText(write(value));
  };
  const auto plain = [](int number) { return std::to_string(number); };
  show(m_shownScore, m_round->GetScore(), m_score, plain);
  show(m_shownMoves, m_round->GetMoves(), m_moves, plain);
  show(m_shownTime, m_round->GetTimePassed(), m_time, [](int seconds) {
    char text[16];
    std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
    return std::string(text);
  });
}

// --- The table's animations

void TableScene::OnAnimationStart(AnimationTag tag) {
  if (BlocksInput(tag)) BlockInput(std::string(engine::NameOf(tag)));
}

void TableScene::OnAnimationFinished(AnimationTag tag) {
  if (BlocksInput(tag)) ReleaseInput(std::string(engine::NameOf(tag)), tag == AnimationTag::EndWin);
  if (tag != AnimationTag::EndWin) return;
  engine::KeyStore::Game().Delete(kSave);
  m_round = nullptr;
  ++m_wins;
  StartRoutine(DealAgain());
}

void TableScene::OnAnimationCancelled(AnimationTag tag) {
  if (BlocksInput(tag)) ReleaseInput(std::string(engine::NameOf(tag)), false);
}

void TableScene::PlayMagic(AnimationTag tag, engine::Callback<> finished, const engine::Values& info, bool& taken) {
  taken = tag == AnimationTag::Magic && !info.empty();
  if (!taken) return;
  const auto wand = engine::Template::Load("table/MagicWand")->Make(m_table->GetTransContainer());
  wand->SetPosition(info[0].As<glm::vec3>());
  wand->Get<engine::Animator>()->Ended().Add(engine::Bind(wand, [wand, finished](const std::string&) {
    wand->Destroy();
    finished();
  }));
}

void TableScene::BlockInput(const std::string&) {
  ++m_blocks;
  m_block->SetActive(true);
}

void TableScene::ReleaseInput(const std::string&, bool force) {
  m_blocks = force ? 0 : std::max(m_blocks - 1, 0);
  if (m_blocks == 0) m_block->SetActive(false);
}

void TableScene::PlaySound(GameSound type) {
  Get<engine::AudioSource>()->PlayOneShot(engine::Sound::Load("sounds/" + std::string(engine::NameOf(type))));
}

void TableScene::PlayTap() { Get<engine::AudioSource>()->PlayOneShot(engine::Sound::Load("sounds/Tap")); }

engine::Ref<Round> TableScene::GetRecordRound() const { return m_round; }

// --- For scripts

namespace {

struct CardState {
  int id = 0;
  std::string card;
  bool faceUp = false;
  bool canTouch = false;
  FIELDS(id, card, faceUp, canTouch)
};
using PileState = std::vector<CardState>;

struct TableState {
  std::string status;
  int score = 0;
  int moves = 0;
  int seconds = 0;
  std::string animation;
  bool isBlocked = false;
  std::vector<PileState> tableau;
  std::vector<PileState> stock;
  std::vector<PileState> collection;
  FIELDS(status, score, moves, seconds, animation, isBlocked, tableau, stock, collection)
};

}  // namespace

template <class Piles>
static std::vector<PileState> TellPiles(const Piles& piles) {
  std::vector<PileState> told;
  for (const auto& pile : piles) {
    auto& cards = told.emplace_back();
    for (const auto* card : pile.cards) {
      cards.push_back({card->cardID, card->GetDescription(), card->faceUp, card->canTouch});
    }
  }
  return told;
}

void TableScene::TellState(engine::Json& into) {
  TableState state;
  if (const auto tag = m_table->CurAnimTag(); tag != AnimationTag::None) state.animation = engine::NameOf(tag);
  state.isBlocked = m_block->IsActive();
  if (m_round) {
    state.status = engine::NameOf(m_round->GetStatus());
    state.score = m_round->GetScore();
    state.moves = m_round->GetMoves();
    state.seconds = m_round->GetTimePassed();
    state.tableau = TellPiles(m_round->GetTable()->tableau.piles);
    state.stock = TellPiles(m_round->GetTable()->hand.piles);
    state.collection = TellPiles(m_round->GetTable()->collection.piles);
  }
  engine::ToJson(engine::Member(into, "table"), state);
}

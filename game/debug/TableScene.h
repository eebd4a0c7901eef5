#pragma once
#include <string>
#include <vector>

#include "engine/app/Driver.h"
#include "engine/core/Values.h"
#include "engine/scene/Component.h"
#include "game/cards/GameTypes.h"
#include "game/table/TableHost.h"
#include "game/table/animations/AnimationTag.h"

namespace engine {
class AudioSource;
class Button;
class Image;
class Text;
}  // namespace engine

namespace CardGame::Spider {
class SpiderTableCanvas;
}

// A table with a plain row of buttons, to try out whatever happens on it. Goes on with the last round at its next
// start.
class TableScene : public engine::Component, public engine::StateTeller, private CardGame::Spider::TableHost {
 public:
  void TellState(engine::Json& into) override;

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;
  void OnPause(bool paused) override;
  void OnQuit() override;

 private:
  // --- Buttons
  void NewDeal();
  void OneSuit() { Choose(CardGame::Spider::GameMode::OneSuit); }
  void TwoSuits() { Choose(CardGame::Spider::GameMode::TwoSuit); }
  void ThreeSuits() { Choose(CardGame::Spider::GameMode::ThreeSuit); }
  void FourSuits() { Choose(CardGame::Spider::GameMode::FourSuit); }
  void Undo();
  void Hint();
  void Wand();
  void AutoComplete();
  void SkipWin();
  void PlayTap();

  void Choose(CardGame::Spider::GameMode mode);
  void ShowMode();
  void ShowButtons();
  bool ResumeRound();
  engine::Routine Begin();
  engine::Routine DealAgain();

  // --- What the table tells
  void OnMove();
  void OnAnimationStart(CardGame::Spider::AnimationTag tag);
  void OnAnimationFinished(CardGame::Spider::AnimationTag tag);
  void OnAnimationCancelled(CardGame::Spider::AnimationTag tag);
  void PlayMagic(CardGame::Spider::AnimationTag tag, engine::Callback<> finished, const engine::Values& info,
                 bool& taken);

  // --- What the table asks
  void SaveGame(bool bForce) override;
  void PlaySound(GameSound type) override;
  void BlockInput(const std::string& key) override;
  void ReleaseInput(const std::string& key, bool force) override;
  engine::Ref<CardGame::Spider::Round> GetRecordRound() const override;

  engine::Ref<CardGame::Spider::SpiderTableCanvas> m_table;
  engine::Ref<engine::Object> m_block;  // takes all touches while it is active
  engine::Ref<engine::Text> m_score;
  engine::Ref<engine::Text> m_time;
  engine::Ref<engine::Text> m_moves;
  std::vector<engine::Ref<engine::Image>> m_modes;  // their buttons, lit when chosen
  engine::Ref<engine::Button> m_undo;
  engine::Ref<engine::Button> m_autoComplete;

  CardGame::Spider::GameMode m_mode = CardGame::Spider::GameMode::OneSuit;
  engine::Owned<CardGame::Spider::Round> m_round;
  int m_blocks = 0;
  int m_wins = 0;
  int m_shownScore = -1;
  int m_shownTime = -1;
  int m_shownMoves = -1;
  FIELDS(m_table, m_block, m_score, m_time, m_moves, m_modes, m_undo, m_autoComplete)
  METHODS(NewDeal, OneSuit, TwoSuits, ThreeSuits, FourSuits, Undo, Hint, Wand, AutoComplete, SkipWin)
};

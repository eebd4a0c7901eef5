#pragma once
#include "engine/app/Driver.h"
#include "engine/core/Values.h"
#include "engine/scene/Component.h"
#include "game/klondike/GameTypes.h"
#include "game/table/animations/AnimationTag.h"

namespace CardGame::Solitaire {
class SolitaireTableCanvas;
}  // namespace CardGame::Solitaire
namespace engine {
class Button;
class Canvas;
class Text;
}  // namespace engine

namespace UI_B {

// Klondike with a plain row of tools. No screen leads here: start with --scene klondike.
class KlondikeScene : public engine::Component, public engine::StateTeller {
 public:
  void TellState(engine::Json& into) override;

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

 private:
  void NewDeal();
  // One card at a time, or three: from the next deal on, which is this one as long as nothing was played.
  void ChangeMode();
  void Undo();
  void Hint();
  void Magic();
  void Shuffle();
  void Finish();
  void TestWin();

  void RefreshTools();
  void RefreshFigures();
  void OnPlayExternalTableAnimation(CardGame::AnimationTag tag, engine::Callback<> finishedCallback,
                                    const engine::Values& param, bool& isTaken);

  engine::Ref<CardGame::Solitaire::SolitaireTableCanvas> m_tableUI;
  engine::Ref<engine::Canvas> m_uiCanvas;
  engine::Ref<engine::Text> m_textScore;
  engine::Ref<engine::Text> m_textTime;
  engine::Ref<engine::Text> m_textMoves;
  engine::Ref<engine::Text> m_textMode;
  engine::Ref<engine::Text> m_textModeNumber;
  engine::Ref<engine::Object> m_goNewDealGlow;
  engine::Ref<engine::Button> m_buttonUndo;
  engine::Ref<engine::Button> m_buttonHint;
  engine::Ref<engine::Button> m_buttonMagic;
  engine::Ref<engine::Button> m_buttonShuffle;
  engine::Ref<engine::Object> m_goFinish;
  engine::Ref<engine::Object> m_goTestWin;

  CardGame::Solitaire::GameMode m_gameMode = CardGame::Solitaire::GameMode::Draw1Card;
  int m_shownSeconds = -1;
  FIELDS(m_tableUI, m_uiCanvas, m_textScore, m_textTime, m_textMoves, m_textMode, m_textModeNumber, m_goNewDealGlow,
         m_buttonUndo, m_buttonHint, m_buttonMagic, m_buttonShuffle, m_goFinish, m_goTestWin)
  METHODS(NewDeal, ChangeMode, Undo, Hint, Magic, Shuffle, Finish, TestWin)
};

}  // namespace UI_B

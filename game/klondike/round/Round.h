#pragma once
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"
#include "game/cards/round/ExtraInfo.h"
#include "game/framework/timers/FrameTimer.h"
#include "game/klondike/model/SolitaireStep.h"
#include "game/klondike/model/Table.h"
#include "game/klondike/round/SavedRound.h"

namespace CardGame::Solitaire {

class ScoreRule;

// One game of Klondike: the table, what was done on it, and how it stands. The table view calls the player's actions
// and shows what they changed. Before a deal, while the game finishes itself, and once it is won, every action is
// refused: it changes nothing and returns false or none.
class Round : public engine::Target, private SavedRound {
 public:
  using Status = RoundStatus;

  Round();
  ~Round() override;

  // --- Starting
  // Throws engine::Error when the deal isn't the numbers 0 to 51 in some order.
  void InitByDatas(std::span<const std::uint8_t> datas, GameMode gameMode);
  void InitByRandom(GameMode gameMode);
  // The deal as text: its card numbers, counted from 1 and joined by commas.
  void InitByStringList(std::string_view stringList, GameMode gameMode);

  // --- Saving
  // The text to keep; none while a win is shown, since no start could read it.
  std::optional<std::string> GetJsonString();
  // A round as it was saved, to go on from. Throws engine::Error when it can't be one.
  static std::unique_ptr<Round> FromSave(std::string_view json);
  // Goes on with such a round, which gives up its table.
  void InitDataBySavedObj(Round& saved);

  // --- What the player does
  // None when the tap means nothing. A NoSolution step wasn't done: it names the card that can't move.
  std::shared_ptr<UserStep> CardClicked(Card* card);
  // On the empty stock: turns the waste over.
  bool PileClicked(Pile* pile);
  bool GetCardCanBeOperatedManually(const Card* card) const;
  // Where a dragged card and those on it could go; nothing is done yet.
  UserSteps GetCardManualSolutions(Card* card);
  // Does one of them.
  void ApplyStep(const std::shared_ptr<UserStep>& step);
  bool Undo();
  // Brings the next card that a foundation waits for, wherever it lies. The last step is then a MagicStep.
  bool CanMagic();
  bool Magic();
  // Mixes the closed cards and those of the waste.
  bool CanShuffle();
  bool Shuffle();

  // --- The game that finishes itself
  bool AutoComplete();
  // The last step is then a ComStep.
  bool DoAutoCompleteStep();

  // --- The end
  // Each lays the cards where the win animation starts, or where it leaves them.
  bool ShowWinAnimation();
  bool EndWinAnimation();
  // For tests of what a win brings: the game is won at once, with made-up figures.
  void TestWinDirectly();

  // --- Clock
  void RefreshOneFrame(float deltaTime);
  void Pause() { m_isPausing = true; }
  void Resume() { m_isPausing = false; }
  void Stop();

  // --- Text facts about the deal, kept with the round
  std::optional<std::string> GetUserExtraInfo(std::string_view key) const { return m_userExtraInfo.Get(key); }
  void SetUserExtraInfo(std::string_view key, const std::string& value) { m_userExtraInfo.Set(key, value); }

  // --- Reading
  Status GetStatus() const { return m_status; }
  bool IsPlaying() const {
    return m_status == Status::Playing || m_status == Status::Autocompletable || m_status == Status::Autocompleting;
  }
  Table* GetTable() const { return m_table.get(); }
  GameMode GetGameMode() const { return m_gameMode; }
  const auto& GetDefaultDatas() const { return m_defaultDatas; }
  int GetTimePassed() const { return static_cast<int>(m_timePassed); }
  int GetMoves() const { return m_moves; }
  int GetScore() const { return m_scores; }
  bool IsDirty() const { return m_isDirty; }
  bool CanUndo() const { return !IsRefusing() && !m_userSteps.empty(); }
  // What was done last. Throws engine::Error when nothing was.
  const std::shared_ptr<SolitaireStep>& GetLastStep() const;
  // What to do next, the best first; empty when there is nothing to show. Holds until something changes.
  std::span<const std::shared_ptr<ComStep>> GetNextHintSteps() const;

 private:
  bool IsRefusing() const {
    return m_status == Status::Standby || m_status == Status::Autocompleting || m_status == Status::Win;
  }
  void Begin();
  void DoOneStep(SolitaireStep& step, bool forward);
  void Play(std::shared_ptr<SolitaireStep> step);
  void RefreshStatus();
  bool HasSeenStock() const;

  std::unique_ptr<Table> m_table;
  SolitaireSteps m_userSteps;   // the newest last
  ComSteps m_nextAutoComSteps;  // all that the game sees to do, the best first
  ExtraInfo m_userExtraInfo{m_userExtraData};
  const ScoreRule* m_scoreRule = nullptr;
  Nubra::FrameTimer m_clock;
  bool m_isPausing = false;
};

}  // namespace CardGame::Solitaire

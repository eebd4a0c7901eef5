#pragma once
#include <bitset>
#include <memory>
#include <random>
#include <string>
#include <vector>

#include "game/klondike/round/Round.h"

namespace CardGame::Solitaire {

// Plays any legal move, game after game. In every second game it taps as a player would, in the others it also drags,
// and takes back every third move.
class RandomPlayer {
 public:
  explicit RandomPlayer(unsigned seed) : m_random(seed) { Begin(); }

  int GetGames() const { return m_games; }
  int GetMoves() const { return m_moves; }
  int GetWins() const { return m_wins; }
  Round& GetRound() { return *m_round; }

  // One move, or the end of the game.
  void PlayOn() {
    const Round::Status status = m_round->GetStatus();
    if (status == Round::Status::Win || Below(status == Round::Status::Failed ? 10 : 100 * m_regrets) == 0)
      return End();
    for (int tries = 0; tries < 1000; ++tries) {
      m_positions.push_back(m_round->GetTable()->Serialize());
      if (Move()) break;
      m_positions.pop_back();
    }
    ++m_moves;
    if (m_moves % m_regrets == 0 && m_round->CanUndo()) Undo();
  }

  // What is wrong with the table, with what is offered on it, or with the last undo; empty when all is well.
  std::string FindFault() {
    if (!m_fault.empty()) return m_fault;
    Table& table = *m_round->GetTable();
    const std::string text = table.Serialize();
    std::bitset<52> seen;
    for (const Card& card : table.cards) {
      if (card.pile->GetIndexOf(&card) >= 0) seen.set(static_cast<std::size_t>(card.index));
    }
    if (!seen.all() || !table.IsPlayable()) return "a card lies wrong: " + text;
    for (const auto& step : m_round->GetNextHintSteps()) {
      if (!IsLegal(*step) || table.Serialize() != text) return "an illegal hint: " + text;
    }
    for (Card& card : table.cards) {
      for (const auto& step : m_round->GetCardManualSolutions(&card)) {
        if (!IsLegal(*step) || table.Serialize() != text) return "an illegal drop: " + text;
      }
    }
    return "";
  }

 private:
  int Below(int count) { return static_cast<int>(m_random() % static_cast<unsigned>(count)); }

  void Begin() {
    m_round = std::make_unique<Round>();
    m_round->InitByRandom(static_cast<GameMode>(Below(2)));
    m_positions.clear();
    ++m_games;
    m_regrets = m_games % 2 == 0 ? 3 : 30;
  }

  void End() {
    m_wins += m_round->GetStatus() == Round::Status::Win;
    while (m_round->CanUndo() && m_fault.empty()) Undo();
    if (m_fault.empty()) Begin();
  }

  // Seldom the wand or a shuffle, sometimes what the game advises, else any card.
  bool Move() {
    Table& table = *m_round->GetTable();
    const int kind = Below(200);
    if (kind == 0) return m_round->Magic();
    if (kind == 1) return m_round->Shuffle();
    if (m_round->AutoComplete()) {
      while (m_round->GetStatus() == Round::Status::Autocompleting) {
        if (!m_round->DoAutoCompleteStep()) m_fault = "it doesn't finish itself: " + table.Serialize();
        m_positions.push_back("");
      }
      return true;
    }
    if (kind < 40) return Tap(table.hand.pile.GetTopCard()) || m_round->PileClicked(&table.hand.pile);
    Card* card = &table.cards[Below(52)];
    const bool isOnFoundation = SolitaireRegion::TypeOf(*card->pile) == SolitaireRegion::Type::Foundation;
    if (m_regrets > 3) return !isOnFoundation && Tap(card);
    if (kind < 100) return Tap(card);
    const UserSteps steps = m_round->GetCardManualSolutions(card);
    if (steps.empty()) return false;
    m_round->ApplyStep(steps[Below(static_cast<int>(steps.size()))]);
    return true;
  }

  bool Tap(Card* card) {
    const auto step = m_round->CardClicked(card);
    return step && step->solutionType != UserSolutionType::NoSolution;
  }

  void Undo() {
    m_round->Undo();
    if (m_round->GetTable()->Serialize() != m_positions.back()) m_fault = "an undo left another table";
    m_positions.pop_back();
  }

  // Tries a step out, and takes it back.
  static bool IsLegal(SolitaireStep& step) {
    bool isLegal = true;
    for (const auto& operation : step.operations) isLegal = isLegal & TryOut(*operation);
    step.Revert();
    return isLegal;
  }
  static bool TryOut(Operation& operation) {
    bool isLegal = true;
    if (const auto* group = dynamic_cast<const OperationGroup*>(&operation)) {
      for (const auto& inner : group->operations) isLegal = isLegal & TryOut(*inner);
      return isLegal;
    }
    if (const auto* move = dynamic_cast<const OperationPileTrans*>(&operation)) isLegal = Fits(*move);
    operation.Apply();
    return isLegal;
  }
  static bool Fits(const OperationPileTrans& move) {
    const Card& card = *move.from->GetCardAtIndex(move.from->GetCount() - move.moveLength);
    const Card* onto = move.to->GetTopCard();
    switch (SolitaireRegion::TypeOf(*move.to)) {
      case SolitaireRegion::Type::Tableau:
        return card.faceUp &&
               (onto ? onto->value == card.value + 1 && (onto->suit + card.suit) % 2 == 1 : card.value == Card::VK);
      case SolitaireRegion::Type::Foundation:
        return card.faceUp && move.moveLength == 1 &&
               (onto ? onto->suit == card.suit && onto->value + 1 == card.value : card.value == Card::VA);
      default:
        return move.moveLength == 1;
    }
  }

  std::mt19937 m_random;
  std::unique_ptr<Round> m_round;
  std::vector<std::string> m_positions;  // before each step that could be taken back
  std::string m_fault;
  int m_regrets = 3;  // takes back one move in so many
  int m_games = 0;
  int m_moves = 0;
  int m_wins = 0;
};

}  // namespace CardGame::Solitaire

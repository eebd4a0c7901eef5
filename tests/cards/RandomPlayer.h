#pragma once
#include <bitset>
#include <memory>
#include <random>
#include <string>
#include <vector>

#include "game/cards/round/Round.h"

namespace CardGame::Spider {

// Plays any legal move, deal after deal, and takes back every third one.
class RandomPlayer {
 public:
  explicit RandomPlayer(unsigned seed) : m_random(seed) { Begin(); }

  int GetMoves() const { return m_moves; }
  Round& GetRound() { return *m_round; }

  void PlayOn() {
    m_fault.clear();
    const Round::Status status = m_round->GetStatus();
    if (status == Round::Status::Win || Below(status == Round::Status::Failed ? 20 : 400) == 0) {
      UndoAll();
      Begin();
    }
    m_positions.push_back(m_round->GetTable()->Serialize());
    if (!Move()) {
      m_positions.pop_back();
      return;
    }
    m_round->CheckCollect();
    ++m_moves;
    if (m_moves % 3 == 0) Undo();
  }

  // What is wrong with the table, or with the last undo; empty when all is well.
  std::string FindFault() const {
    if (!m_fault.empty()) return m_fault;
    const Table& table = *m_round->GetTable();
    std::bitset<104> seen;
    const auto look = [&](const auto& piles) {
      for (const Pile& pile : piles) {
        for (const Card* card : pile.cards) {
          if (card->pile != &pile || seen[card->cardID]) return false;
          seen.set(card->cardID);
        }
      }
      return true;
    };
    if (!look(table.tableau.piles) || !look(table.hand.piles) || !look(table.collection.piles) || !seen.all()) {
      return "a card lies wrong: " + table.Serialize();
    }
    for (const Pile& pile : table.tableau.piles) {
      bool inRun = true;
      for (CardNode node = CardNode::Top(pile); node; node = node.Below()) {
        inRun = inRun && node->faceUp && (!node.Above() || Table::IsConnectCard(node.Above()));
        if (node->canTouch != inRun) return "a card is wrongly touchable: " + table.Serialize();
      }
      if (!pile.IsEmpty() && !pile.GetTopCard()->faceUp) return "a top card is closed: " + table.Serialize();
    }
    return "";
  }

 private:
  int Below(int count) { return static_cast<int>(m_random() % static_cast<unsigned>(count)); }

  void Begin() {
    m_round = std::make_unique<Round>();
    m_round->InitByRandom(static_cast<GameMode>(Below(4)));
    m_positions.clear();
  }

  // One in two is a tap, one in two a drag; seldom a deal or the wand.
  bool Move() {
    const int kind = Below(100);
    if (kind == 0) return m_round->CanMagic() && m_round->UseMagicTest();
    if (kind < 5) return m_round->OnPileClick() != nullptr;
    std::vector<Card*> cards = m_round->GetTable()->GetActiveCardList();
    if (cards.empty()) return false;
    Card* card = cards[Below(static_cast<int>(cards.size()))];
    if (kind < 50) {
      const auto step = m_round->OnCardClick(card);
      return step && step->solutionType != UserSolutionType::NoSolution;
    }
    const UserSteps steps = m_round->OnDrag(card);
    if (steps.empty()) return false;
    m_round->OnDragEnd(steps[Below(static_cast<int>(steps.size()))]);
    return true;
  }

  void Undo() {
    if (!m_round->CanUndo()) return;
    m_round->Undo();
    if (m_round->GetTable()->Serialize() != m_positions.back()) m_fault = "an undo left another table";
    m_positions.pop_back();
  }
  void UndoAll() {
    while (m_round->CanUndo() && m_fault.empty()) Undo();
  }

  std::mt19937 m_random;
  std::unique_ptr<Round> m_round;
  std::vector<std::string> m_positions;  // before each step that could be taken back
  std::string m_fault;
  int m_moves = 0;
};

}  // namespace CardGame::Spider

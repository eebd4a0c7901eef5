#pragma once
#include <cstdint>
#include <memory>
#include <span>

#include "game/cards/model/SpiderStep.h"
#include "game/cards/model/Table.h"

namespace CardGame::Spider {

// Plays a deal to its end on a table of its own: it follows the hints, fills empty piles, and deals when nothing else
// is left. It never looks ahead, so a deal that it wins is an easy one.
class ComSolutions {
 public:
  ComSolutions(std::span<const std::uint8_t> datas, GameMode gameMode) : m_table(datas, gameMode) {}

  // Each returns the number of steps, 0 when the deal wasn't won.
  int AutoOperate() { return Play(Manner::Plain); }
  // Gives up a pile that it has just moved cards to for a deal.
  int AutoOperateStandard() { return Play(Manner::Standard); }
  // Deals the whole stock first.
  int AutoOperateSpecial() { return Play(Manner::Special); }

  // The newest last.
  const UserSteps& GetSteps() const { return m_userSteps; }
  const Table& GetTable() const { return m_table; }

  // Collects the runs that the step has just completed, as a part of it.
  static void CheckCollect(Table& table, UserStep& step);

 private:
  enum class Manner { Plain, Standard, Special };

  int Play(Manner manner);
  // What to do next; none when there is nothing.
  std::shared_ptr<UserStep> Choose(Manner manner);
  // Whether the hint only takes back what the last step did.
  bool GoesBack(const UserStep& hint, Manner manner) const;
  void Do(std::shared_ptr<UserStep> step);
  bool IsWon() const { return m_table.GetCollectedPileCount() == Const::Spider::kCollectionPiles; }

  Table m_table;
  UserSteps m_userSteps;
  std::shared_ptr<UserStep> m_lastStep;  // the last move, unless something else came after it
};

}  // namespace CardGame::Spider

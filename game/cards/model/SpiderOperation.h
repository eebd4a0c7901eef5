#pragma once
#include <array>
#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Json.h"
#include "game/cards/model/Operation.h"

namespace CardGame {
class Card;
class Pile;
}  // namespace CardGame

namespace CardGame::Spider {

class Table;

// A change of the Spider table. It refers to the table's cards and piles and owns none. Its type number names it in
// saved rounds.
class SpiderOperation : public Operation {
 public:
  enum class OperationType {
    Group,
    Flip,
    Active,
    PileTrans,
    Snapshot,
    Error,
    ShowWinAnimation,
    EndWinAnimation,
    MagicAnimation
  };
  friend ENUM_NAMES(OperationType, Group, Flip, Active, PileTrans, Snapshot, Error, ShowWinAnimation, EndWinAnimation,
                    MagicAnimation)

  virtual OperationType GetType() const = 0;
  // Appends its data as JSON.
  virtual void Serialize(std::string& to) const = 0;
};

using Operations = std::vector<std::shared_ptr<Operation>>;

// A list of operations as saved: each an object with one member, named by the type's number.
void SerializeOperations(const Operations& operations, std::string& to);
// Passes over the types that aren't known there. Throws engine::Error when one names cards or piles that don't exist.
Operations DeserializeOperations(Table& table, const engine::Json& data,
                                 std::initializer_list<SpiderOperation::OperationType> known);

// Several changes as one.
class OperationGroup : public SpiderOperation {
 public:
  OperationGroup() = default;
  explicit OperationGroup(Operations aOperations) : operations(std::move(aOperations)) {}
  OperationGroup(Table& table, const engine::Json& data);

  void Apply() override;
  void Revert() override;
  OperationType GetType() const override { return OperationType::Group; }
  void Serialize(std::string& to) const override;

  template <class T, class... Args>
  void Add(Args&&... args) {
    operations.push_back(std::make_shared<T>(std::forward<Args>(args)...));
  }

  Operations operations;
};

// Turns a card over.
class OperationFlip : public SpiderOperation {
 public:
  explicit OperationFlip(Card* aCard) : card(aCard) {}
  OperationFlip(Table& table, const engine::Json& data);

  void Apply() override;
  void Revert() override { Apply(); }
  OperationType GetType() const override { return OperationType::Flip; }
  void Serialize(std::string& to) const override;

  Card* const card;
};

// Makes a touchable card untouchable, and the other way round.
class OperationActive : public SpiderOperation {
 public:
  explicit OperationActive(Card* aCard) : card(aCard) {}
  OperationActive(Table& table, const engine::Json& data);

  void Apply() override;
  void Revert() override { Apply(); }
  OperationType GetType() const override { return OperationType::Active; }
  void Serialize(std::string& to) const override;

  Card* const card;
};

// Moves neighbouring cards from one pile to another. Positions are heights, 0 the bottom card. With both positions -1
// the top cards go to the top; otherwise a position of -1 counts as 0, and cards are put below the one that lies at the
// target position, or on top when none does.
class OperationPileTrans : public SpiderOperation {
 public:
  OperationPileTrans(Pile* aFrom, Pile* aTo, int aMoveLength, int aFromPosition, int aToPosition)
      : from(aFrom), to(aTo), moveLength(aMoveLength), fromPosition(aFromPosition), toPosition(aToPosition) {}
  OperationPileTrans(Table& table, const engine::Json& data);

  void Apply() override;
  void Revert() override;
  OperationType GetType() const override { return OperationType::PileTrans; }
  void Serialize(std::string& to) const override;

  Pile* const from;
  Pile* const to;
  const int moveLength;
  const int fromPosition;
  const int toPosition;

 private:
  OperationPileTrans(Table& table, const std::array<int, 7>& move);
};

// Takes one card out for the magic wand, wherever it lies in its pile. The card goes on naming that pile until it is
// collected.
class OperationMagicAnimation : public OperationPileTrans {
 public:
  OperationMagicAnimation(Pile* from, Pile* to, Card* aCard, int fromPosition, int toPosition)
      : OperationPileTrans(from, to, 1, fromPosition, toPosition), card(aCard) {}
  // A saved one doesn't name its card: it can only be reverted.
  OperationMagicAnimation(Table& table, const engine::Json& data) : OperationPileTrans(table, data), card(nullptr) {}

  void Apply() override;
  OperationType GetType() const override { return OperationType::MagicAnimation; }

  Card* const card;
};

// Replaces all piles.
class OperationSnapshot : public SpiderOperation {
 public:
  OperationSnapshot(Table& table, std::string oldSnapshot, std::string newSnapshot);
  OperationSnapshot(Table& table, const engine::Json& data);

  void Apply() override;
  void Revert() override;
  OperationType GetType() const override { return OperationType::Snapshot; }
  void Serialize(std::string& to) const override;

 private:
  Table& m_table;
  std::string m_oldSnapshot;
  std::string m_newSnapshot;
};

// Changes nothing: marks the card that can't move.
class OperationError : public SpiderOperation {
 public:
  explicit OperationError(Card* aCard) : card(aCard) {}
  OperationError(Table& table, const engine::Json& data);

  void Apply() override {}
  void Revert() override {}
  OperationType GetType() const override { return OperationType::Error; }
  void Serialize(std::string& to) const override;

  Card* const card;
};

// Takes the eight complete runs into the animation area, the aces first. Never reverted.
class OperationShowWinAnimation : public SpiderOperation {
 public:
  explicit OperationShowWinAnimation(Table& table) : m_table(table) {}

  void Apply() override;
  void Revert() override {}
  OperationType GetType() const override { return OperationType::ShowWinAnimation; }
  void Serialize(std::string& to) const override;

 private:
  Table& m_table;
};

// Puts all cards, by deal number, where the next deal starts. Never reverted.
class OperationEndWinAnimation : public SpiderOperation {
 public:
  explicit OperationEndWinAnimation(Table& table) : m_table(table) {}

  void Apply() override;
  void Revert() override {}
  OperationType GetType() const override { return OperationType::EndWinAnimation; }
  void Serialize(std::string& to) const override;

 private:
  Table& m_table;
};

}  // namespace CardGame::Spider

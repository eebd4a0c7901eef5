#pragma once
#include <algorithm>
#include <array>
#include <utility>

#include "game/cards/model/Operation.h"
#include "game/cards/model/Pile.h"
#include "game/cards/model/TypedList.h"

// The changes that both games know. Each game has a base for its operations, and that tells
//   Table, Region    what they work on; their GetCard, GetPile and CheckSnapshot throw for what doesn't exist
//   OperationType    the numbers that name them in saved rounds, where a card is NumberOf(card)
//   kInStep, kInGroup  which of them are saved there
//   Read(type, table, data)  makes a saved one
namespace CardGame {

// Passes over the types that aren't known there. Throws engine::Error when one names cards or piles that don't exist.
template <class Base, class Known>
Operations ReadOperations(typename Base::Table& table, const engine::Json& data, const Known& known) {
  Operations operations;
  ReadTypedList(data, [&](int number, const engine::Json& item) {
    const auto type = static_cast<typename Base::OperationType>(number);
    if (std::find(std::begin(known), std::end(known), type) == std::end(known)) return;
    operations.push_back(Base::Read(type, table, item));
  });
  return operations;
}

template <class T>
T ReadAs(const engine::Json& data) {
  T value{};
  engine::FromJson(data, value);
  return value;
}

// Several changes as one.
template <class Base>
class GroupOperation : public Base {
 public:
  using Type = typename Base::OperationType;

  GroupOperation() = default;
  explicit GroupOperation(Operations aOperations) : operations(std::move(aOperations)) {}
  GroupOperation(typename Base::Table& table, const engine::Json& data)
      : operations(ReadOperations<Base>(table, data, Base::kInGroup)) {}

  void Apply() override {
    for (const auto& operation : operations) operation->Apply();
  }
  void Revert() override {
    for (auto at = operations.rbegin(); at != operations.rend(); ++at) (*at)->Revert();
  }
  Type GetType() const override { return Type::Group; }
  void Serialize(std::string& to) const override { WriteTypedList<Base>(operations, to); }

  template <class T, class... Args>
  void Add(Args&&... args) {
    operations.push_back(std::make_shared<T>(std::forward<Args>(args)...));
  }

  Operations operations;
};

// What concerns a single card.
template <class Base>
class CardOperation : public Base {
 public:
  void Serialize(std::string& to) const override { AppendNumber(to, Base::NumberOf(*card)); }

  Card* const card;

 protected:
  explicit CardOperation(Card* aCard) : card(aCard) {}
  CardOperation(typename Base::Table& table, const engine::Json& data) : card(table.GetCard(ReadAs<int>(data))) {}
};

// Turns a card over.
template <class Base>
class FlipOperation : public CardOperation<Base> {
 public:
  using Type = typename Base::OperationType;

  explicit FlipOperation(Card* card) : CardOperation<Base>(card) {}
  FlipOperation(typename Base::Table& table, const engine::Json& data) : CardOperation<Base>(table, data) {}

  void Apply() override { this->card->faceUp = !this->card->faceUp; }
  void Revert() override { Apply(); }
  Type GetType() const override { return Type::Flip; }
};

// Changes nothing: marks the card that can't move.
template <class Base>
class ErrorOperation : public CardOperation<Base> {
 public:
  using Type = typename Base::OperationType;

  explicit ErrorOperation(Card* card) : CardOperation<Base>(card) {}
  ErrorOperation(typename Base::Table& table, const engine::Json& data) : CardOperation<Base>(table, data) {}

  void Apply() override {}
  void Revert() override {}
  Type GetType() const override { return Type::Error; }
};

// Moves neighbouring cards from one pile to another. Positions are heights, 0 the bottom card. With both positions -1
// the top cards go to the top; otherwise a position of -1 counts as 0, and cards are put below the one that lies at the
// target position, or on top when none does.
template <class Base>
class PileTransOperation : public Base {
 public:
  using Type = typename Base::OperationType;

  PileTransOperation(Pile* aFrom, Pile* aTo, int aMoveLength, int aFromPosition, int aToPosition)
      : from(aFrom), to(aTo), moveLength(aMoveLength), fromPosition(aFromPosition), toPosition(aToPosition) {}
  PileTransOperation(typename Base::Table& table, const engine::Json& data)
      : PileTransOperation(table, ReadAs<Saved>(data)) {}

  void Apply() override { MoveCards(*from, *to, moveLength, fromPosition, toPosition); }
  void Revert() override { MoveCards(*to, *from, moveLength, toPosition, fromPosition); }
  Type GetType() const override { return Type::PileTrans; }

  void Serialize(std::string& text) const override {
    const auto region = [](const Pile& pile) { return static_cast<int>(Base::Region::TypeOf(pile)); };
    char separator = '[';
    for (const int number :
         Saved{region(*from), from->index, region(*to), to->index, moveLength, fromPosition, toPosition}) {
      text += separator;
      AppendNumber(text, number);
      separator = ',';
    }
    text += ']';
  }

  Pile* const from;
  Pile* const to;
  const int moveLength;
  const int fromPosition;
  const int toPosition;

 private:
  // Where from and where to, each as region and pile, then how many and the two positions.
  using Saved = std::array<int, 7>;

  PileTransOperation(typename Base::Table& table, const Saved& saved)
      : PileTransOperation(ReadPile(table, saved[0], saved[1]), ReadPile(table, saved[2], saved[3]), saved[4], saved[5],
                           saved[6]) {
    if (from == to) throw engine::Error("a move leads to another pile");
  }

  static Pile* ReadPile(typename Base::Table& table, int region, int index) {
    Pile* pile = table.GetPile(static_cast<typename Base::Region::Type>(region), index);
    if (!pile) throw engine::Error("region " + std::to_string(region) + " has no piles");
    return pile;
  }
};

// The moves from pile to pile in an operation, in order. A group holds no other groups.
template <class Base>
std::vector<PileTransOperation<Base>*> FindMoves(Operation& operation) {
  using Move = PileTransOperation<Base>;
  if (auto* move = dynamic_cast<Move*>(&operation)) return {move};
  std::vector<Move*> moves;
  if (const auto* group = dynamic_cast<const GroupOperation<Base>*>(&operation)) {
    for (const auto& inner : group->operations) {
      if (auto* move = dynamic_cast<Move*>(inner.get())) moves.push_back(move);
    }
  }
  return moves;
}

// Replaces all piles.
template <class Base>
class SnapshotOperation : public Base {
 public:
  using Type = typename Base::OperationType;
  using Table = typename Base::Table;

  SnapshotOperation(Table& table, std::string oldSnapshot, std::string newSnapshot)
      : m_table(table), m_snapshots{std::move(oldSnapshot), std::move(newSnapshot)} {
    // Now, not in the middle of an undo.
    for (const std::string& snapshot : m_snapshots) Table::CheckSnapshot(snapshot);
  }
  SnapshotOperation(Table& table, const engine::Json& data) : SnapshotOperation(table, ReadAs<Snapshots>(data)) {}

  void Apply() override { m_table.Deserialize(m_snapshots[1]); }
  void Revert() override { m_table.Deserialize(m_snapshots[0]); }
  Type GetType() const override { return Type::Snapshot; }
  void Serialize(std::string& to) const override { to += "[\"" + m_snapshots[0] + "\",\"" + m_snapshots[1] + "\"]"; }

 private:
  using Snapshots = std::array<std::string, 2>;  // the old one and the new one

  SnapshotOperation(Table& table, const Snapshots& snapshots) : SnapshotOperation(table, snapshots[0], snapshots[1]) {}

  Table& m_table;
  Snapshots m_snapshots;
};

}  // namespace CardGame

#pragma once
#include "engine/core/EnumNames.h"
#include "game/cards/model/GameOperations.h"
#include "game/cards/model/SpiderRegion.h"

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

  // What GameOperations.h asks for.
  using Table = Spider::Table;
  using Region = SpiderRegion;
  static constexpr OperationType kInStep[] = {OperationType::Group, OperationType::Flip, OperationType::PileTrans,
                                              OperationType::Snapshot, OperationType::Error};
  static constexpr OperationType kInGroup[] = {OperationType::Flip,      OperationType::Active,
                                               OperationType::PileTrans, OperationType::Snapshot,
                                               OperationType::Error,     OperationType::MagicAnimation};
  static int NumberOf(const Card& card) { return card.cardID; }
  static std::shared_ptr<Operation> Read(OperationType type, Table& table, const engine::Json& data);
};

using OperationGroup = GroupOperation<SpiderOperation>;
using OperationFlip = FlipOperation<SpiderOperation>;
using OperationPileTrans = PileTransOperation<SpiderOperation>;
using OperationSnapshot = SnapshotOperation<SpiderOperation>;
using OperationError = ErrorOperation<SpiderOperation>;

// Makes a touchable card untouchable, and the other way round.
class OperationActive : public CardOperation<SpiderOperation> {
 public:
  explicit OperationActive(Card* card) : CardOperation(card) {}
  OperationActive(Table& table, const engine::Json& data);

  void Apply() override { card->canTouch = !card->canTouch; }
  void Revert() override { Apply(); }
  OperationType GetType() const override { return OperationType::Active; }
};

// Takes one card out for the magic wand, wherever it lies in its pile. The card goes on naming that pile until it is
// collected.
class OperationMagicAnimation : public OperationPileTrans {
 public:
  OperationMagicAnimation(Pile* from, Pile* to, Card* aCard, int fromPosition, int toPosition)
      : OperationPileTrans(from, to, 1, fromPosition, toPosition), card(aCard) {}
  // A saved one doesn't name its card: it can only be reverted.
  OperationMagicAnimation(Table& table, const engine::Json& data);

  void Apply() override;
  OperationType GetType() const override { return OperationType::MagicAnimation; }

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

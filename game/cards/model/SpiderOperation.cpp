#include "game/cards/model/SpiderOperation.h"

#include "engine/core/Error.h"
#include "game/cards/model/Numbers.h"
#include "game/cards/model/Table.h"

namespace CardGame::Spider {

using OperationType = SpiderOperation::OperationType;

// --- As JSON

void SerializeOperations(const Operations& operations, std::string& to) {
  to += '[';
  for (const auto& operation : operations) {
    if (to.back() != '[') to += ',';
    const auto& known = static_cast<const SpiderOperation&>(*operation);
    to += "{\"";
    AppendNumber(to, static_cast<int>(known.GetType()));
    to += "\":";
    known.Serialize(to);
    to += '}';
  }
  to += ']';
}

static std::shared_ptr<Operation> ReadOperation(OperationType type, Table& table, const engine::Json& data) {
  switch (type) {
    case OperationType::Group:
      return std::make_shared<OperationGroup>(table, data);
    case OperationType::Flip:
      return std::make_shared<OperationFlip>(table, data);
    case OperationType::Active:
      return std::make_shared<OperationActive>(table, data);
    case OperationType::PileTrans:
      return std::make_shared<OperationPileTrans>(table, data);
    case OperationType::Snapshot:
      return std::make_shared<OperationSnapshot>(table, data);
    case OperationType::Error:
      return std::make_shared<OperationError>(table, data);
    case OperationType::MagicAnimation:
      return std::make_shared<OperationMagicAnimation>(table, data);
    default:
      return nullptr;
  }
}

Operations DeserializeOperations(Table& table, const engine::Json& data, std::initializer_list<OperationType> known) {
  if (engine::KindOf(data) != engine::JsonKind::Array) throw engine::Error("operations are saved as a list");
  Operations operations;
  for (std::size_t i = 0; i < engine::Size(data); ++i) {
    const engine::Json& item = engine::Item(data, i);
    for (std::size_t j = 0; j < engine::Size(item); ++j) {
      const auto type = static_cast<OperationType>(ReadNumber(engine::NameOfItem(item, j)));
      if (std::find(known.begin(), known.end(), type) == known.end()) continue;
      operations.push_back(ReadOperation(type, table, engine::Item(item, j)));
    }
  }
  return operations;
}

static int ReadInt(const engine::Json& data) {
  int number = 0;
  engine::FromJson(data, number);
  return number;
}

static Card* ReadCard(Table& table, const engine::Json& data) { return table.GetCard(ReadInt(data)); }

// --- Group

OperationGroup::OperationGroup(Table& table, const engine::Json& data)
    : operations(
          DeserializeOperations(table, data,
                                {OperationType::Flip, OperationType::Active, OperationType::PileTrans,
                                 OperationType::Snapshot, OperationType::Error, OperationType::MagicAnimation})) {}

void OperationGroup::Apply() {
  for (const auto& operation : operations) operation->Apply();
}

void OperationGroup::Revert() {
  for (auto at = operations.rbegin(); at != operations.rend(); ++at) (*at)->Revert();
}

void OperationGroup::Serialize(std::string& to) const { SerializeOperations(operations, to); }

// --- One card

OperationFlip::OperationFlip(Table& table, const engine::Json& data) : card(ReadCard(table, data)) {}
void OperationFlip::Apply() { card->faceUp = !card->faceUp; }
void OperationFlip::Serialize(std::string& to) const { AppendNumber(to, card->cardID); }

OperationActive::OperationActive(Table& table, const engine::Json& data) : card(ReadCard(table, data)) {}
void OperationActive::Apply() { card->canTouch = !card->canTouch; }
void OperationActive::Serialize(std::string& to) const { AppendNumber(to, card->cardID); }

OperationError::OperationError(Table& table, const engine::Json& data) : card(ReadCard(table, data)) {}
void OperationError::Serialize(std::string& to) const { AppendNumber(to, card->cardID); }

// --- Between piles

static void MoveCards(Pile& from, Pile& to, int length, int fromPosition, int toPosition) {
  if (fromPosition == -1 && toPosition == -1) {
    fromPosition = from.GetCount() - length;
    toPosition = to.GetCount();
  }
  fromPosition = std::clamp(fromPosition, 0, from.GetCount());
  toPosition = std::clamp(toPosition, 0, to.GetCount());
  const auto first = from.cards.begin() + fromPosition;
  const auto last = first + std::clamp(length, 0, from.GetCount() - fromPosition);
  for (auto at = first; at != last; ++at) (*at)->pile = &to;
  to.cards.insert(to.cards.begin() + toPosition, first, last);
  from.cards.erase(first, last);
}

// As saved: where from and where to, each as region and pile, then how many and the two positions.
using SavedMove = std::array<int, 7>;

static SavedMove ReadMove(const engine::Json& data) {
  SavedMove move;
  engine::FromJson(data, move);
  return move;
}

static Pile* ReadPile(Table& table, int region, int index) {
  Pile* pile = table.GetPile(static_cast<SpiderRegion::Type>(region), index);
  if (!pile) throw engine::Error("region " + std::to_string(region) + " has no piles");
  return pile;
}

OperationPileTrans::OperationPileTrans(Table& table, const engine::Json& data)
    : OperationPileTrans(table, ReadMove(data)) {}
OperationPileTrans::OperationPileTrans(Table& table, const std::array<int, 7>& move)
    : OperationPileTrans(ReadPile(table, move[0], move[1]), ReadPile(table, move[2], move[3]), move[4], move[5],
                         move[6]) {
  if (from == to) throw engine::Error("a move leads to another pile");
}

void OperationPileTrans::Apply() { MoveCards(*from, *to, moveLength, fromPosition, toPosition); }
void OperationPileTrans::Revert() { MoveCards(*to, *from, moveLength, toPosition, fromPosition); }

void OperationPileTrans::Serialize(std::string& to) const {
  const auto region = [](const Pile& pile) { return static_cast<int>(SpiderRegion::TypeOf(pile)); };
  char separator = '[';
  for (const int number : SavedMove{region(*from), from->index, region(*this->to), this->to->index, moveLength,
                                    fromPosition, toPosition}) {
    to += separator;
    AppendNumber(to, number);
    separator = ',';
  }
  to += ']';
}

void OperationMagicAnimation::Apply() {
  const int height = from->GetIndexOf(card);
  if (height < 0) return;
  from->cards.erase(from->cards.begin() + height);
  to->AddCard(card);
}

// --- The whole table

OperationSnapshot::OperationSnapshot(Table& table, std::string oldSnapshot, std::string newSnapshot)
    : m_table(table), m_oldSnapshot(std::move(oldSnapshot)), m_newSnapshot(std::move(newSnapshot)) {
  // Now, not in the middle of an undo.
  Table::CheckSnapshot(m_oldSnapshot);
  Table::CheckSnapshot(m_newSnapshot);
}

static std::array<std::string, 2> ReadTexts(const engine::Json& data) {
  std::array<std::string, 2> texts;
  engine::FromJson(data, texts);
  return texts;
}

OperationSnapshot::OperationSnapshot(Table& table, const engine::Json& data)
    : OperationSnapshot(table, ReadTexts(data)[0], ReadTexts(data)[1]) {}

void OperationSnapshot::Apply() { m_table.Deserialize(m_newSnapshot); }
void OperationSnapshot::Revert() { m_table.Deserialize(m_oldSnapshot); }
void OperationSnapshot::Serialize(std::string& to) const {
  to += "[\"" + m_oldSnapshot + "\",\"" + m_newSnapshot + "\"]";
}

static void ClearAll(auto& piles) {
  for (Pile& pile : piles) pile.ClearCards();
}

void OperationShowWinAnimation::Apply() {
  ClearAll(m_table.tableau.piles);
  ClearAll(m_table.hand.piles);
  for (int height = 0; height < Const::CardCommon::kValues; ++height) {
    for (const Pile& pile : m_table.collection.piles) {
      if (height < pile.GetCount()) m_table.animationArea.pile.AddCard(pile.GetCardAtIndex(height));
    }
  }
  ClearAll(m_table.collection.piles);
}
void OperationShowWinAnimation::Serialize(std::string& to) const { AppendNumber(to, 0); }

void OperationEndWinAnimation::Apply() {
  ClearAll(m_table.tableau.piles);
  ClearAll(m_table.collection.piles);
  ClearAll(m_table.hand.piles);
  m_table.animationArea.pile.ClearCards();
  for (Card& card : m_table.cards) m_table.dealCardsArea.pile.AddCard(&card);
}
void OperationEndWinAnimation::Serialize(std::string& to) const { AppendNumber(to, 0); }

}  // namespace CardGame::Spider

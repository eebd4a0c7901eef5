#include "game/cards/model/SpiderOperation.h"

#include "game/cards/model/Table.h"

namespace CardGame::Spider {

std::shared_ptr<Operation> SpiderOperation::Read(OperationType type, Table& table, const engine::Json& data) {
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

OperationActive::OperationActive(Table& table, const engine::Json& data) : CardOperation(table, data) {}

OperationMagicAnimation::OperationMagicAnimation(Table& table, const engine::Json& data)
    : OperationPileTrans(table, data), card(nullptr) {}

void OperationMagicAnimation::Apply() {
  const int height = from->GetIndexOf(card);
  if (height < 0) return;
  from->cards.erase(from->cards.begin() + height);
  to->AddCard(card);
}

void OperationShowWinAnimation::Apply() {
  ClearPiles(m_table.tableau.piles);
  ClearPiles(m_table.hand.piles);
  TakeRuns(m_table.collection.piles, m_table.animationArea.pile);
}
void OperationShowWinAnimation::Serialize(std::string& to) const { AppendNumber(to, 0); }

void OperationEndWinAnimation::Apply() {
  ClearPiles(m_table.tableau.piles);
  ClearPiles(m_table.collection.piles);
  ClearPiles(m_table.hand.piles);
  m_table.animationArea.pile.ClearCards();
  for (Card& card : m_table.cards) m_table.dealCardsArea.pile.AddCard(&card);
}
void OperationEndWinAnimation::Serialize(std::string& to) const { AppendNumber(to, 0); }

}  // namespace CardGame::Spider

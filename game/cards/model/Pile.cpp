#include "game/cards/model/Pile.h"

#include "game/cards/model/Numbers.h"

namespace CardGame {

Pile::Pile(Region* aParent, int aIndex) : Unit(aIndex), parent(aParent) {
  cards.reserve(32);  // hardly any pile grows longer, so moves don't allocate
}

int Pile::GetIndexOf(const Card* card) const {
  const auto at = std::find(cards.begin(), cards.end(), card);
  return at == cards.end() ? -1 : static_cast<int>(at - cards.begin());
}

std::string Pile::Serialize() const {
  std::string text;
  Serialize(text);
  return text;
}

void Pile::Serialize(std::string& to) const {
  bool first = true;
  for (const Card* card : cards) {
    if (!first) to += ',';
    first = false;
    to += card->faceUp ? "1-" : "0-";
    to += card->canTouch ? "1-" : "0-";
    AppendNumber(to, card->cardID);
  }
}

void MoveCards(Pile& from, Pile& to, int length, int fromPosition, int toPosition) {
  length = std::clamp(length, 0, from.GetCount());
  if (fromPosition == -1 && toPosition == -1) {
    fromPosition = from.GetCount() - length;
    toPosition = to.GetCount();
  }
  fromPosition = std::clamp(fromPosition, 0, from.GetCount());
  toPosition = std::clamp(toPosition, 0, to.GetCount());
  const auto first = from.cards.begin() + fromPosition;
  const auto last = first + std::min(length, from.GetCount() - fromPosition);
  for (auto at = first; at != last; ++at) (*at)->pile = &to;
  to.cards.insert(to.cards.begin() + toPosition, first, last);
  from.cards.erase(first, last);
}

CardNode CardNode::Of(const Card* card) {
  if (!card || !card->pile) return {};
  return {card->pile, card->pile->GetIndexOf(card)};
}

}  // namespace CardGame

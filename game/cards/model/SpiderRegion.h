#pragma once
#include <array>

#include "engine/core/EnumNames.h"
#include "game/cards/Const.h"
#include "game/cards/model/Pile.h"
#include "game/cards/model/Region.h"

namespace CardGame::Spider {

class SpiderRegion : public Region {
 public:
  // Names a region in saved rounds.
  enum class Type { Tableau, Hand, Collection, Hint, Animation, DealCards };
  friend ENUM_NAMES(Type, Tableau, Hand, Collection, Hint, Animation, DealCards)

  // Of a pile of the Spider table.
  static Type TypeOf(const Pile& pile) { return static_cast<const SpiderRegion*>(pile.parent)->type; }

  const Type type;

 protected:
  SpiderRegion(Type aType, int index) : Region(index), type(aType) {}
  ~SpiderRegion() = default;
};

// Where the cards are played.
class Tableau : public SpiderRegion {
 public:
  explicit Tableau(int index)
      : SpiderRegion(Type::Tableau, index), piles(MakePiles<Const::Spider::kTableauPiles>(this)) {}
  std::array<Pile, Const::Spider::kTableauPiles> piles;
};

// The stock: each pile is one deal.
class Hand : public SpiderRegion {
 public:
  explicit Hand(int index) : SpiderRegion(Type::Hand, index), piles(MakePiles<Const::Spider::kHandPiles>(this)) {}
  std::array<Pile, Const::Spider::kHandPiles> piles;
};

// Where the complete runs go.
class Collection : public SpiderRegion {
 public:
  explicit Collection(int index)
      : SpiderRegion(Type::Collection, index), piles(MakePiles<Const::Spider::kCollectionPiles>(this)) {}
  // Thirteen of the cards on each pile, face down.
  Collection(const std::vector<Card*>& cards, int index) : Collection(index) {
    for (std::size_t i = 0; i < cards.size(); ++i) {
      Pile& pile = piles.at(i / Const::CardCommon::kValues);
      pile.AddCard(cards[i]);
      cards[i]->pile = &pile;
      cards[i]->faceUp = false;
    }
  }
  std::array<Pile, Const::Spider::kCollectionPiles> piles;
};

// Holds cards while they fly: the magic wand's, and all of them when a game is won.
class AnimationArea : public SpiderRegion {
 public:
  explicit AnimationArea(int index) : SpiderRegion(Type::Animation, index), pile(this, 0) {}
  Pile pile;
};

// Holds all cards once the win animation has ended.
class DealCardsArea : public SpiderRegion {
 public:
  explicit DealCardsArea(int index) : SpiderRegion(Type::DealCards, index), pile(this, 0) {}
  Pile pile;
};

}  // namespace CardGame::Spider

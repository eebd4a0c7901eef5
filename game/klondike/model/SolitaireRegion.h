#pragma once
#include <array>
#include <span>

#include "engine/core/EnumNames.h"
#include "game/cards/Const.h"
#include "game/cards/model/Pile.h"
#include "game/cards/model/Region.h"

namespace CardGame::Solitaire {

class SolitaireRegion : public Region {
 public:
  // Names a region in saved rounds. A hint's pile is a matter of the view: no table has one.
  enum class Type { Tableau, Foundation, Hand, Waste, Shuffle, Animation, Hint };
  friend ENUM_NAMES(Type, Tableau, Foundation, Hand, Waste, Shuffle, Animation, Hint)

  // Of a pile of the Klondike table.
  static Type TypeOf(const Pile& pile) { return static_cast<const SolitaireRegion*>(pile.parent)->type; }

  const Type type;

 protected:
  SolitaireRegion(Type aType, int index) : Region(index), type(aType) {}
  ~SolitaireRegion() = default;
};

// Where the cards are played: closed cards below, open ones on them.
class Tableau : public SolitaireRegion {
 public:
  explicit Tableau(int index)
      : SolitaireRegion(Type::Tableau, index), piles(MakePiles<Const::Solitaire::kTableauPiles>(this)) {}
  std::array<Pile, Const::Solitaire::kTableauPiles> piles;
};

// Where each suit is built up, the ace at the bottom.
class Foundation : public SolitaireRegion {
 public:
  explicit Foundation(int index)
      : SolitaireRegion(Type::Foundation, index), piles(MakePiles<Const::Solitaire::kFoundationPiles>(this)) {}
  std::array<Pile, Const::Solitaire::kFoundationPiles> piles;
};

// A region of a single pile.
template <SolitaireRegion::Type kType>
class PileRegion : public SolitaireRegion {
 public:
  explicit PileRegion(int index) : SolitaireRegion(kType, index), pile(this, 0) {}
  Pile pile;
};

using Hand = PileRegion<SolitaireRegion::Type::Hand>;  // the stock
using Waste = PileRegion<SolitaireRegion::Type::Waste>;
using ShuffleArea = PileRegion<SolitaireRegion::Type::Shuffle>;      // holds the closed cards while they are mixed
using AnimationArea = PileRegion<SolitaireRegion::Type::Animation>;  // holds all cards while a win is shown
using HintArea = PileRegion<SolitaireRegion::Type::Hint>;

}  // namespace CardGame::Solitaire

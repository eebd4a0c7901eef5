#pragma once
#include <span>
#include <string>

#include "engine/core/EnumNames.h"
#include "game/cards/model/Unit.h"

namespace CardGame {

class Pile;

// Working marks of the solver; neither the rules nor the views depend on them.
enum class ECardSortType { Pending, None, Bye, Solid, Selected };
ENUM_NAMES(ECardSortType, Pending, None, Bye, Solid, Selected)
enum class ECardSortValue { Active, Dark, Back, Hand };
ENUM_NAMES(ECardSortValue, Active, Dark, Back, Hand)

// A playing card. Its index is its identity among 52: suit x 13 + value. Spider plays with two decks, so cards are told
// apart by address, or by cardID, never by suit and value.
class Card : public Unit {
 public:
  // Plain enums: the rules count with them.
  enum Suit { Spade, Heart, Club, Diamond };
  friend ENUM_NAMES(Suit, Spade, Heart, Club, Diamond)
  enum Value { VA, V2, V3, V4, V5, V6, V7, V8, V9, V10, VJ, VQ, VK };
  friend ENUM_NAMES(Value, VA, V2, V3, V4, V5, V6, V7, V8, V9, V10, VJ, VQ, VK)

  // How the 52 identities follow each other. 52 stands for no card, an empty list for none.
  struct Rules {
    static int GetPreSameSuitCardIndex(int cardIndex);
    static int GetNextSameSuitCardIndex(int cardIndex);
    static std::span<const int> GetSameValueDifferentColorCardIndex(int cardIndex);
    static std::span<const int> GetPreDifferentColorCardIndex(int cardIndex);
    static std::span<const int> GetNextDifferentColorCardIndex(int cardIndex);
  };

  explicit Card(int aIndex) : Card(static_cast<Suit>(aIndex / 13), static_cast<Value>(aIndex % 13)) {}
  Card(Suit aSuit, Value aValue, int aCardID = -1)
      : Unit(aSuit * 13 + aValue), suit(aSuit), value(aValue), cardID(aCardID) {}

  std::string GetDescription() const;   // "♠A"
  std::string GetDescription2() const;  // "C_1_A"
  std::string GetDescription3() const;  // "Jack"
  // The rank in the player's language.
  std::string GetDesc3() const;
  std::string LogStr() const;

  const Suit suit;
  const Value value;
  Pile* pile = nullptr;  // set by whoever moves the card
  int cardID;            // the deal number; in Spider 0 to 103
  bool faceUp = false;
  bool canTouch = false;  // lies in the run that the player may pick up

  int deepIndex = 99;  // cards above the card's group
  int deepCount = -1;  // number of its group, 1 for the top one
  int iSelectSortValue = 2;
  int iGroupCount = 0;
  ECardSortType eSortType = ECardSortType::None;
  ECardSortValue eSortValue = ECardSortValue::Hand;
};

}  // namespace CardGame

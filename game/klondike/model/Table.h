#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "game/klondike/model/SolitaireRegion.h"

namespace CardGame::Solitaire {

// One Klondike deal on the table: its 52 cards and where they lie. A card's index is its identity. Moves are
// operations.
class Table {
 public:
  // Lays out the deal, 52 card indexes: 28 for the tableau, 24 for the stock. An empty one leaves all piles empty.
  // Throws engine::Error when a card is missing or named twice.
  explicit Table(std::span<const std::uint8_t> datas = {});

  // Throws engine::Error for an index outside 0 to 51.
  Card* GetCard(int index);
  Card* GetCard(Card::Suit suit, Card::Value value) { return GetCard(suit * Const::CardCommon::kValues + value); }
  // None for a region that no table has; throws engine::Error for an index outside tableau or foundation.
  Pile* GetPile(SolitaireRegion::Type regionType, int pileIndex);

  // All suits are complete.
  bool IsFinished() const;
  // Whether every card lies where the game is played. It isn't so while a win is shown.
  bool IsAtRest() const;
  // Whether that is so, and they lie as the rules let them: closed cards below open ones that fall in value, and so on.
  bool IsPlayable() const;
  // Builds up all suits at once.
  void WinDirectly();

  // The foundation piles, waste, stock, tableau piles and the shuffle's pile, separated by "/"; each card from the
  // bottom up as index and face-up flag: "14-0,2-1".
  std::string Serialize() const;
  // Lays the cards as such a text says. Throws engine::Error, and changes nothing, when it is malformed or doesn't name
  // each card once.
  void Deserialize(std::string_view serializedString);
  // Throws what Deserialize would throw.
  static void CheckSnapshot(std::string_view text);

  std::array<Card, Const::CardCommon::kCards> cards;  // by index
  Tableau tableau;
  Foundation foundation;
  Hand hand;
  Waste waste;
  ShuffleArea shuffleArea;
  AnimationArea animationArea;

 private:
  static constexpr int kSnapshotPiles = 14;
  struct Snapshot;

  static Snapshot ReadSnapshot(std::string_view text);
};

}  // namespace CardGame::Solitaire

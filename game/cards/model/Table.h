#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/cards/GameTypes.h"
#include "game/cards/model/SpiderRegion.h"

namespace CardGame::Spider {

struct CardGroup;
struct TCVData;

// Which cards a search for missing values looks at.
enum class ESearchCardType { FaceUp, Active };

// One Spider deal on the table: its 104 cards and where they lie. Moves are operations; the solver tries them on this
// very table and takes them back.
//
// Two cards are connected when the upper lies directly on the lower, both are face up, of one suit, and the upper is
// one lower in value. A run is a stretch of connected cards that is as long as it can be; a face-down card is one by
// itself.
class Table {
 public:
  // Lays out the deal, 104 card numbers: 50 for the stock, 54 for the tableau. An empty one leaves all piles empty.
  // Throws engine::Error when a card is missing or named twice.
  Table(std::span<const std::uint8_t> datas, GameMode gameMode);

  // Throws engine::Error for a number outside 0 to 103.
  Card* GetCard(int cardID);
  // None for a region without piles; throws engine::Error for an index outside its region.
  Pile* GetPile(SpiderRegion::Type regionType, int pileIndex);

  // --- As text
  // The collection, stock and tableau piles, each followed by "/".
  std::string Serialize() const;
  // Lays the cards as such a text says. Throws engine::Error, and changes nothing, when it is malformed or doesn't name
  // each card once.
  void Deserialize(std::string_view text);
  // Throws what Deserialize would throw.
  static void CheckSnapshot(std::string_view text);
  // Tells positions apart, for the solver's list of those it has seen. The text holds until the next call.
  const std::string& GenSid();
  // The same for all tables that play alike: it doesn't tell equal cards apart, nor the order of the piles.
  std::uint64_t GetKey() const;
  // Whether every card lies on a pile that the text knows. It isn't so while the wand's or a win's cards fly.
  bool IsAtRest() const { return animationArea.pile.IsEmpty() && dealCardsArea.pile.IsEmpty(); }

  // --- Counts
  int GetCollectedPileCount() const;   // filled collection piles
  int GetCollectingPileCount() const;  // complete runs that still lie on the tableau
  int GetCollectionPileCount() const;  // both
  int GetHandPileCount() const;        // deals left
  int GetEmptyPileCount() const;       // of the tableau, as all below
  Pile* GetEmptyPile();                // the first one, or none
  std::vector<Pile*> GetEmptyPiles();
  int GetLockCardCount() const;    // face down
  int GetUnlockCardCount() const;  // turned up since the deal
  int GetActiveCardCount() const;  // touchable
  int GetUnactiveCardCount() const;

  // --- What the solver asks
  static bool IsConnectCard(CardNode node);  // to the card below it
  // Complete suit sets that the touchable cards could form. Notes in solidSuit the last suit that has one.
  int CanCollectCount();
  // Cards in order and a factor, by suit.
  std::array<int, 4> GetSuitOrderCountDic() const;
  std::array<float, 4> GetSuitScoreDic() const;
  // Open neighbours that follow in value.
  void GetOrderCardCount(int& orderCardCount_sameSuit, int& orderCardCount_diffSuit) const;
  TCVData CalcTotalConnectValue() const;
  // 0, or less the more unevenly the open cards are spread over the values.
  int CalcTotalSquareVariation() const;

  // --- For work on the solver; the game asks none of these. They are in workbench/TableQueries.cpp.
  std::string GenSid_Debug();                  // the position for a reader
  static bool IsNextValueCard(CardNode node);  // in value, of any suit, to the card below it
  // Whether the first card could lie where the second does.
  static bool IsSwitchableCard(CardNode selfNode, CardNode targetNode);
  int GetCardIndex(const Card* card) const;  // its height on tableau or stock, -1 elsewhere
  static std::vector<Card*> GetOverCard(const Card* card);
  std::vector<Card*> GetFaceUpCardList() const;
  std::vector<Card*> GetActiveCardList() const;  // the touchable ones, which it marks Active
  std::vector<Card*> GetDarkCardList() const;    // the other open ones, which it marks Dark
  std::vector<CardNode> GetCardList(Card::Suit suit, Card::Value value) const;
  // The values that a suit lacks, ace to king; none when it has no card at all.
  std::vector<Card::Value> GetMissingCardList(Card::Suit suit, ESearchCardType eSearchType) const;
  bool IsMisstingCard(Card::Value value, ESearchCardType eSearchType) const;  // in every suit
  // The runs that lie on the node's run, the top one first.
  std::vector<CardGroup> GetCardGroups(CardNode startNode) const;
  std::vector<Card*> GetCoverCards(CardNode startNode) const;
  // The number of the run, 0 for the top one, in which the card lies on another; -1 when it lies on none. Gives the top
  // run's cards, without its undermost, to a card of the run below, and nothing to any other.
  static int GetCoverCards(const Card* card, std::vector<Card*>& coverCards);
  std::vector<CardGroup> GetActiveCardGroups() const;
  void ClearCardState();
  void RefreshCardState();
  // Numbers the runs of each pile from the top, in the cards' marks.
  void CalcCardDeepCount();
  Pile* GetTempEmptyPile() { return &testPile; }
  int GetTempPileCardCount() const { return testPile.GetCount(); }

  std::array<Card, Const::Spider::kCards> cards;  // by deal number
  Tableau tableau;
  Hand hand;
  Collection collection;
  AnimationArea animationArea;
  DealCardsArea dealCardsArea;
  Pile testPile;  // a spare place for the wand's trials
  Card::Suit solidSuit = Card::Spade;

 private:
  static constexpr int kSnapshotPiles = 23;
  struct Snapshot;

  void Deal(std::span<const std::uint8_t> datas);
  static Snapshot ReadSnapshot(std::string_view text);
  std::vector<Card*> GetSearched(ESearchCardType eSearchType) const;

  std::string m_sid;
};

}  // namespace CardGame::Spider

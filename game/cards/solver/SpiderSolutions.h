#pragma once
#include <memory>
#include <span>
#include <vector>

#include "game/cards/model/Pile.h"
#include "game/cards/model/SpiderStep.h"

namespace CardGame::Spider {

class Table;

// The rules of the game:
// - A card goes onto any card that is one higher, whatever its suit, or onto an empty pile.
// - It takes along what lies on it, which has to be a run: of one suit, each card one lower than the one below it.
// - A closed card that comes to lie on top is turned up.
// - The stock deals one card to each pile, also where piles are empty.
// - A run from king to ace is collected. The game is won when all eight are.
//
// Here they become steps: where a card can go, what a move does to the cards around it, what to try next. Nothing is
// applied; that is up to whoever asked.
class SpiderSolutions {
 public:
  // --- What the player does
  // Where a tapped card goes. With nowhere to go, a NoSolution step that names the card.
  static std::shared_ptr<UserStep> GetClickCardMatchPiles(Table& table, CardNode node);
  // A step for every place where a dragged card may go, the best first.
  static UserSteps GetDragMatchPiles(Table& table, CardNode node);
  // Moves the card to a pile and sets right which cards can be touched.
  static std::shared_ptr<UserStep> GetUserStep(Pile& target, CardNode node);
  // The next deal from the stock; none when it is used up.
  static std::shared_ptr<UserStep> Draw(Table& table);
  // The complete run on top of a pile, the king first; empty when there is none. Holds until the pile changes.
  static std::span<Card* const> CheckCollectCards(const Pile& pile);
  // Moves such a run to a collection pile, the ace first.
  static std::shared_ptr<Operation> CollectCards(Pile& collectionPile, std::span<Card* const> run);
  // Opens the top card of a pile and makes its top run touchable, and nothing else. Empty when all is as it should be.
  static std::shared_ptr<OperationGroup> RepairPile(const Pile& pile);
  // Takes a run, king to ace, out of tableau and stock into the animation area. None when no suit is left whole.
  static std::shared_ptr<UserStep> OnUseMagic(Table& table);

  // --- What could be done
  // The moves worth trying, by simple rules, the best first. A game that finishes itself leaves out the search for
  // moves that complete a run.
  static UserSteps GetHintMatchPiles(Table& table, bool autoOperate);
  // Every move onto another card: first those that keep the suit, then the others.
  static UserSteps GetAllMoves(Table& table);
  static UserSteps GetSameSuitMoves(Table& table);
  // Runs that could go to the first empty pile: first those that lie on a face-down card, then those that block an open
  // one.
  static UserSteps GetMoveToEmptySteps(Table& table);
  // All of these; a deal only when there is nothing else.
  static UserSteps GetAllOptions(Table& table);
  static int CountAllOptions(Table& table);

  // --- For work on the solver; the game asks none of these. They are in workbench/SpareSolutions.cpp.
  // The first run that can go to an empty pile: off a face-down card, off a blocked open one, either.
  static std::shared_ptr<UserStep> MoveAndFlip(Table& table);
  static std::shared_ptr<UserStep> MoveAndActive(Table& table);
  static std::shared_ptr<UserStep> MoveToEmpty(Table& table);
  // Hints by simple rules alone.
  static UserSteps HintMoves(Table& table);
  // Of tableau and stock.
  static std::vector<Card*> GetCards(const Table& table, bool faceUp);

 protected:
  // The step that takes out these cards, one of each value.
  static std::shared_ptr<UserStep> OnUseMagic_CardList(Table& table, std::vector<Card*> cards);
};

}  // namespace CardGame::Spider

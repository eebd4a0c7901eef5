#pragma once
#include <memory>
#include <span>
#include <vector>

#include "game/cards/model/Pile.h"
#include "game/cards/model/SpiderStep.h"

namespace CardGame::Spider {

class Table;

// Turns the rules into steps: where a card can go, what a move does to the cards around it, what to try next. It only
// builds the steps; whoever wants them applies them. A card always moves with all that lies on it.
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

 protected:
  // The step that takes out these cards, one of each value.
  static std::shared_ptr<UserStep> OnUseMagic_CardList(Table& table, std::vector<Card*> cards);
};

}  // namespace CardGame::Spider

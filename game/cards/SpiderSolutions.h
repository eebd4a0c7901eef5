#pragma once
#include <memory>
#include <span>

#include "game/cards/MatchPileInfo.h"
#include "game/cards/Pile.h"
#include "game/cards/SpiderStep.h"

namespace CardGame::Spider {

// Turns the rules into steps: where a card can go, what a move does to the cards around it, what to try next. It only
// builds the steps; whoever wants them applies them. A card always moves with all that lies on it.
class SpiderSolutions {
 public:
  // Added up to the priority of a target.
  enum MatchPriority { DifferentSuit = 10, ActiveCard = 100, FlipCard = 1000, SameSuit = 10000, CanCollect = 100000 };

  SpiderSolutions() = default;
  SpiderSolutions(const SpiderSolutions&) = delete;
  SpiderSolutions& operator=(const SpiderSolutions&) = delete;
  virtual ~SpiderSolutions() = default;

  // Takes a run, king to ace, out of tableau and stock, into the animation area. None when no suit has all its values
  // left.
  virtual std::shared_ptr<UserStep> OnUseMagic(Table& table) { return DefaultMagic(table); }
  // What to play next. This finder doesn't look ahead and knows nothing.
  virtual std::shared_ptr<UserStep> DoOneStep(Table&) { return nullptr; }

  // --- What the player does
  // Where a tapped card goes. With nowhere to go, a NoSolution step that names the card.
  std::shared_ptr<UserStep> GetClickCardMatchPiles(Table& table, CardNode node);
  // A step for every place where a dragged card may go, the best first.
  UserSteps GetDragMatchPiles(Table& table, CardNode node);
  // The move of the node's card to a pile; none when either is missing.
  std::shared_ptr<UserStep> GetUserStep(Pile* target, CardNode node);
  // Deals a stock pile.
  std::shared_ptr<UserStep> DrawCards(Pile& stockPile, Table& table);
  // The complete run that lies on a pile, the king first; empty when there is none. Holds until the pile changes.
  static std::span<Card* const> CheckCollectCards(const Pile& pile);
  // Moves such a run to a collection pile, the ace first.
  std::shared_ptr<Operation> CollectCards(Pile& collectionPile, std::span<Card* const> run);

  // --- What could be done
  // The moves worth trying, by simple rules, the best first. Those that complete a run are left out for the game that
  // finishes by itself.
  UserSteps GetHintMatchPiles(Table& table, bool autoOperate);
  // The same with what to do when there is no such move.
  UserSteps HintMoves(Table& table);
  // All moves onto other cards: those that keep the suit, then the others.
  UserSteps GetAllMoves(Table& table);
  UserSteps GetSameSuitMoves(Table& table);
  // Moves what lies on a face-down card, or on the next card that is open but not touchable, to an empty pile. None
  // when there is no such card.
  std::shared_ptr<UserStep> MoveAndFlip(Pile& emptyPile, Pile& from);
  std::shared_ptr<UserStep> MoveAndActive(Pile& emptyPile, Pile& from);

 protected:
  std::shared_ptr<UserStep> DefaultMagic(Table& table);
  // The step that takes out these thirteen cards, one of each value.
  std::shared_ptr<UserStep> OnUseMagic_CardList(Table& table, std::vector<Card*> cards);
  // As many as GetAllMoves gives.
  int CountAllMoves(Table& table);

 private:
  MatchPiles m_matches;  // kept for its memory
};

}  // namespace CardGame::Spider

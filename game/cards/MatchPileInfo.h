#pragma once
#include <vector>

namespace CardGame {
class Card;
class Pile;
}  // namespace CardGame

namespace CardGame::Spider {

// A place where a card, with all that lies on it, could go. The higher the priority, the better.
struct MatchPileInfo {
  Card* card = nullptr;
  Pile* pile = nullptr;
  int priority = 0;
};

using MatchPiles = std::vector<MatchPileInfo>;

}  // namespace CardGame::Spider

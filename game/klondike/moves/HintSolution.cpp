#include "game/klondike/moves/HintSolution.h"

#include "game/klondike/model/Table.h"

namespace CardGame::Solitaire {

ComSteps HintSolution::Find(Table& table, GameMode gameMode, ComSolution::FindOrder order) {
  const ComSolutionTableauToFoundation tableauToFoundation;
  const ComSolutionWasteToFoundation wasteToFoundation;
  const ComSolutionTableauSwapSingle swapSingle;
  const ComSolutionWasteToTableau wasteToTableau;
  const ComSolutionTableauSwapComplex swapComplex;
  const ComSolutionFoundationBackflow backflow;
  const ComSolutionDraw draw(gameMode);
  const ComSolution* const searches[] = {&tableauToFoundation, &wasteToFoundation, &swapSingle, &wasteToTableau,
                                         &swapComplex,         &backflow,          &draw};
  return Find(table, searches, order);
}

ComSteps HintSolution::Find(Table& table, std::span<const ComSolution* const> searches, ComSolution::FindOrder order) {
  ComSteps steps;
  for (const ComSolution* search : searches) {
    const ComSteps found = search->Find(table, order);
    steps.insert(steps.end(), found.begin(), found.end());
  }
  return steps;
}

bool HintSolution::IsStuck(const Table& table, const ComSteps& steps, int& drawnCards) {
  if (steps.empty()) return true;
  const ComStep& first = *steps.front();
  if (steps.size() == 1 && first.solutionType == ComSolutionType::Draw) {
    drawnCards += CountDrawn(first);
  } else if (first.solutionType != ComSolutionType::WasteToHand) {
    drawnCards = 0;
  }
  return table.hand.pile.GetCount() + table.waste.pile.GetCount() < drawnCards;
}

int HintSolution::CountDrawn(const ComStep& draw) {
  // Each card is flipped and moved.
  return static_cast<int>(static_cast<const OperationGroup&>(*draw.operations.front()).operations.size()) / 2;
}

}  // namespace CardGame::Solitaire

#include "game/klondike/moves/ComSolutions.h"

#include "game/klondike/moves/Moves.h"
#include "game/klondike/round/ScoreRule.h"

namespace CardGame::Solitaire {

static std::shared_ptr<ComStep> MakeStep(ComSolutionType type, int scoreHints = 0) {
  auto step = std::make_shared<ComStep>(type);
  step->scoreHints = scoreHints;
  return step;
}

static bool IsFromRight(ComSolution::FindOrder order) { return order == ComSolution::FindOrder::R2L; }

template <class Piles, class Visit>
static void ForEachPile(Piles& piles, ComSolution::FindOrder order, Visit visit) {
  if (IsFromRight(order)) {
    for (auto pile = piles.rbegin(); pile != piles.rend(); ++pile) visit(*pile);
  } else {
    for (auto& pile : piles) visit(pile);
  }
}

ComSteps ComSolutionTableauToFoundation::Find(Table& table, FindOrder) const {
  ComSteps steps;
  for (Pile& pile : table.tableau.piles) {
    Pile* target = pile.IsEmpty() ? nullptr : GetFoundationTarget(table, *pile.GetTopCard());
    if (!target) continue;
    steps.push_back(MakeStep(ComSolutionType::TableauToFoundation, ScoreRule::TableauToFoundation));
    AddMove(*steps.back(), pile, pile.GetCount() - 1, *target);
  }
  return steps;
}

ComSteps ComSolutionWasteToFoundation::Find(Table& table, FindOrder) const {
  Pile& waste = table.waste.pile;
  Pile* target = waste.IsEmpty() ? nullptr : GetFoundationTarget(table, *waste.GetTopCard());
  if (!target) return {};
  auto step = MakeStep(ComSolutionType::WasteToFoundation, ScoreRule::WasteToFoundation);
  AddMove(*step, waste, waste.GetCount() - 1, *target);
  return {step};
}

ComSteps ComSolutionTableauSwapSingle::Find(Table& table, FindOrder order) const {
  ComSteps steps;
  ForEachPile(table.tableau.piles, order, [&](Pile& pile) {
    if (pile.IsEmpty()) return;
    const int closed = CountClosed(pile);
    const Card& base = *pile.GetCardAtIndex(closed);
    if (base.value == Card::VK && closed == 0) return;  // it would only change places
    for (Pile* target : GetUsualTargets(table, base, IsFromRight(order))) {
      steps.push_back(MakeStep(ComSolutionType::TableauSwapSingle));
      AddMove(*steps.back(), pile, closed, *target);
    }
  });
  return steps;
}

ComSteps ComSolutionWasteToTableau::Find(Table& table, FindOrder order) const {
  ComSteps steps;
  Pile& waste = table.waste.pile;
  if (waste.IsEmpty()) return steps;
  for (Pile* target : GetUsualTargets(table, *waste.GetTopCard(), IsFromRight(order))) {
    steps.push_back(MakeStep(ComSolutionType::WasteToTableau, ScoreRule::WasteToTableau));
    AddMove(*steps.back(), waste, waste.GetCount() - 1, *target);
  }
  return steps;
}

ComSteps ComSolutionTableauSwapComplex::Find(Table& table, FindOrder order) const {
  ComSteps steps;
  ForEachPile(table.tableau.piles, order, [&](Pile& pile) {
    for (int height = CountClosed(pile) + 1; height < pile.GetCount(); ++height) {
      Pile* foundation = GetFoundationTarget(table, *pile.GetCardAtIndex(height - 1));
      if (!foundation) continue;
      const Piles targets = GetUsualTargets(table, *pile.GetCardAtIndex(height), IsFromRight(order));
      if (targets.empty()) continue;
      steps.push_back(MakeStep(ComSolutionType::TableauSwapComplex, ScoreRule::TableauToFoundation));
      AddMove(*steps.back(), pile, height, *targets.front());
      AddMove(*steps.back(), pile, height - 1, 1, *foundation);
    }
  });
  return steps;
}

ComSteps ComSolutionFoundationBackflow::Find(Table& table, FindOrder order) const {
  ComSteps steps;
  Pile& waste = table.waste.pile;
  if (waste.IsEmpty()) return steps;
  const auto goesOn = [](const Card& upper, const Card& lower) {
    const auto fitting = Card::Rules::GetPreDifferentColorCardIndex(lower.index);
    return std::find(fitting.begin(), fitting.end(), upper.index) != fitting.end();
  };
  const Card& drawn = *waste.GetTopCard();
  ForEachPile(table.foundation.piles, order, [&](Pile& foundation) {
    if (foundation.IsEmpty() || !goesOn(drawn, *foundation.GetTopCard())) return;
    const Piles targets = GetUsualTargets(table, *foundation.GetTopCard(), IsFromRight(order));
    ForEachPile(table.tableau.piles, order, [&](Pile& pile) {
      if (pile.IsEmpty()) return;
      const int closed = CountClosed(pile);
      if (!goesOn(*pile.GetCardAtIndex(closed), drawn)) return;
      for (Pile* target : targets) {
        steps.push_back(
            MakeStep(ComSolutionType::FoundationBackflow, ScoreRule::FoundationToTableau | ScoreRule::WasteToTableau));
        AddMove(*steps.back(), foundation, foundation.GetCount() - 1, *target);
        AddMove(*steps.back(), waste, waste.GetCount() - 1, *target);
        AddMove(*steps.back(), pile, closed, *target);
      }
    });
  });
  return steps;
}

ComSteps ComSolutionDraw::Find(Table& table, FindOrder) const {
  if (!table.hand.pile.IsEmpty()) {
    auto step = MakeStep(ComSolutionType::Draw);
    AddDraw(*step, table, m_gameMode);
    return {step};
  }
  if (table.waste.pile.IsEmpty()) return {};
  auto step = MakeStep(ComSolutionType::WasteToHand);
  AddWasteToHand(*step, table);
  return {step};
}

}  // namespace CardGame::Solitaire

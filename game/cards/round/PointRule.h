#pragma once
#include <algorithm>
#include <array>

namespace CardGame {

// What steps and a won game earn. Each game names the flags that its steps carry.
class PointRule {
 public:
  using Points = std::array<int, 8>;  // by flag: 1, 2, 4 …

  constexpr PointRule(Points points, int wonGame, int aStartedScore = 0)
      : startedScore(aStartedScore), m_points(points), m_wonGame(wonGame) {}

  // The sum for all flags that are set.
  int GetMultipleOperationsScore(int operations) const {
    int score = 0;
    for (std::size_t flag = 0; flag < m_points.size(); ++flag) {
      if (operations >> flag & 1) score += m_points[flag];
    }
    return score;
  }
  // Applies a step or takes it back, and tells by how much that changes the score.
  template <class Step>
  int Play(Step& step, bool forward) const {
    const int points = GetMultipleOperationsScore(step.scoreHints);
    forward ? step.Apply() : step.Revert();
    return forward ? points : -points;
  }
  // For a won game, by its whole seconds.
  int GetTimeBonus(int usedTime) const { return m_wonGame / std::max(usedTime, 25); }

  const int startedScore;
  // Neither changes a score: an undone step gives back what it earned, also below 0.
  const int undoScore = 0;
  const bool allowNegative = false;

 private:
  const Points m_points;
  const int m_wonGame;
};

}  // namespace CardGame

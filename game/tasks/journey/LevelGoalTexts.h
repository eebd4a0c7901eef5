#pragma once
#include <string>

namespace CardGame::Spider {
struct EventLevelCfg;
class Round;
}  // namespace CardGame::Spider

// The goal of a level, in words.
struct LevelGoalTexts {
  // A round without a level has the goal of every game.
  static std::string GetGoalTitleText(const CardGame::Spider::Round& round);
  static std::string GetGoalText(CardGame::Spider::Round& round);
  static std::string GetGoalProgressText(const CardGame::Spider::Round& round);  // how near it is, or what is left
  static std::string GetTimeText(int timePassed, int timeLimit);                 // what is left of it
  static std::string GetGoalTypeString(const CardGame::Spider::EventLevelCfg* levelCfg);  // for the analytics
};

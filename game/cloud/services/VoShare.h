#pragma once
#include <string>

// What the player tells others: friends about the game, and its makers what he thinks of it.
class VoShare {
 public:
  static void Share2Messenger();
  // Opens a mail that he only has to fill in. What he may be asked for stands at its end.
  static void Feedback2Mail(const std::string& otherInfo);
};

#pragma once
#include <memory>
#include <string>

#include "game/cards/round/EventLevel.h"

// What a level asks for in place of a whole game, and what ends it early.
namespace CardGame::Spider {

class Round;

class IRoundExtension {
 public:
  virtual ~IRoundExtension() = default;
  virtual bool IsComplete(const Round& round) const = 0;
  // How near the round is, for the log.
  virtual std::string LogStr(const Round& round) const = 0;

  // None for a level without a goal.
  static std::unique_ptr<IRoundExtension> Make(const EventLevelCfg& level);
};

class IRoundLimit {
 public:
  virtual ~IRoundLimit() = default;
  virtual bool IsLimit(const Round& round) const = 0;
  // How much of it is used up, for the log.
  virtual std::string LogStr(const Round& round) const = 0;

  const int limitValue;  // in seconds or moves

  // None for a level without a limit. One without deals has none either: there the stock isn't shown.
  static std::unique_ptr<IRoundLimit> Make(const EventLevelCfg& level);

 protected:
  explicit IRoundLimit(int value) : limitValue(value) {}
};

}  // namespace CardGame::Spider

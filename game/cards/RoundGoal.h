#pragma once
#include <memory>

#include "game/cards/EventLevel.h"

// What a level asks for beyond an ordinary win, and what ends it early.
namespace CardGame::Spider {

class Round;

class IRoundExtension {
 public:
  virtual ~IRoundExtension() = default;
  virtual bool IsComplete() const = 0;
  virtual void LogStr() const = 0;

  // None for a level without a goal of its own.
  static std::unique_ptr<IRoundExtension> Make(const Round& round, const EventLevelCfg& level);
};

class IRoundLimit {
 public:
  virtual ~IRoundLimit() = default;
  virtual bool IsLimit() const = 0;
  virtual void LogStr() const = 0;

  // None for a level without a limit. One without deals has none either: there the stock isn't shown.
  static std::unique_ptr<IRoundLimit> Make(const Round& round, const EventLevelCfg& level);
};

}  // namespace CardGame::Spider
